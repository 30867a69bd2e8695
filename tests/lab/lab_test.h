// A journey through a scene of the lab.
#pragma once

#include "tests/support/journey_test.h"
#include "tools/lab/lab_scenes.h"

namespace gridlane {

class LabTest : public JourneyTest {
protected:
    // A failed assertion leaves only this method, and the test goes on. The scene counts as open
    // once LabUsher is gone.
    void OpenScene(std::string_view name) {
        const LabScene* scene = LabScene::Find(name);
        ASSERT_TRUE(scene) << name;
        GetDevice().SetScene([scene] { scene->Open(); });
        Start();
        Wait(1s);
        WaitUntil("the scene is open", [] { return !Scene::FindObject("LabUsher", Inactive::Include); });
        Wait(1s);
        if (name == "Notifications") {
            Tap("Allow");
        }
    }

    // Finds inactive objects too. The result is dereferenced unchecked, so the open scene must
    // hold a T.
    template <class T>
    static T& The() {
        return *Scene::Find<T>(Inactive::Include);
    }
};

}  // namespace gridlane
