// Runs routines for objects that have no place in the scene.
#pragma once

#include "engine/scene/component.h"
#include "foundation/commands/action_processing_queue.h"

namespace gridlane {

/// Lives on the game's root object. A routine that is a member function ends with the object whose function it is.
class CoroutineDelegate : public Component {
    DESCRIBE(CoroutineDelegate, Component)
public:
    template <class R>
    Started StartDelegateCoroutine(R routine) {
        return StartRoutine(std::move(routine));
    }
    void StopDelegateCoroutine(const Started& routine) { StopRoutine(routine); }
    void StopAllDelegateCoroutines() { StopAllRoutines(); }

    /// A queue that is updated once in each frame.
    ActionProcessingQueue& GetActionProcessingQueue() { return m_actionProcessingQueue; }

protected:
    void OnFrame() override { m_actionProcessingQueue.Update(); }

private:
    ActionProcessingQueue m_actionProcessingQueue;
};

}  // namespace gridlane
