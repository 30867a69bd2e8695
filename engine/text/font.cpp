/*
 * Builds font families from the list in fonts.json and picks a typeface for each character.
 * Families that name the same file share its face through FaceOf. The search takes the files in
 * their listed order, then falls back to the main face.
 */
#include "engine/text/font.h"

#include <map>

#include "engine/assets/assets.h"
#include "engine/core/file.h"
#include "engine/core/json.h"
#include "engine/text/font_face.h"

namespace engine {

DESCRIBED(Font)

namespace {

std::filesystem::path Folder() {
    return Assets::Root() / "fonts";
}

/// The typeface of a file, loaded once. Faces are never destroyed, because objects with static storage may use them
/// until the end.
std::shared_ptr<FontFace> FaceOf(const std::string& file, bool hasEvenFigures) {
    static auto* faces = new std::map<std::pair<std::string, bool>, std::shared_ptr<FontFace>>;
    // The key includes the figures, so one file can give two faces. If loading throws, the entry
    // stays null and the next call tries again.
    std::shared_ptr<FontFace>& face = (*faces)[{file, hasEvenFigures}];
    if (!face) {
        face = std::make_shared<FontFace>(Folder() / file, hasEvenFigures);
    }
    return face;
}

const Json& FontList() {
    // Without the file the list is empty, and no family is found.
    static const auto* list = new Json(ParseJson(File::Read(Folder() / "fonts.json").value_or("{}")));
    return *list;
}

std::vector<std::shared_ptr<FontFace>> FacesOf(const Json& family, const char* weight) {
    std::vector<std::shared_ptr<FontFace>> faces;
    // The order of the files is the order of fallback. A family needs an entry for both weights.
    for (const std::string file : family.at(weight)) {
        faces.push_back(FaceOf(file, family.value("evenFigures", true)));
    }
    return faces;
}

const bool s_loadable = Assets::Register<Font>(
    {"fonts", {}, nullptr, [](const std::string& name) -> std::shared_ptr<Object> {
         auto entry = FontList().find(name);
         return entry == FontList().end() ? nullptr
                                          : std::make_shared<Font>(FacesOf(*entry, "regular"), FacesOf(*entry, "bold"));
     }});

}  // namespace

const std::shared_ptr<Font>& Font::Default() {
    static const auto* font = new std::shared_ptr<Font>(Assets::Get<Font>("Inter"));
    return *font;
}

const FontFace* Font::FindFace(char32_t character, bool bold) const {
    for (const std::shared_ptr<FontFace>& face : bold ? m_bold : m_regular) {
        if (face->Has(character)) {
            return face.get();
        }
    }
    return nullptr;
}

const FontFace& Font::FaceFor(char32_t character, bool bold) const {
    const FontFace* face = FindFace(character, bold);
    return face ? *face : MainFace(bold);
}

const FontFace& Font::MainFace(bool bold) const {
    // The digit stands for ordinary text: a file that holds only icons is passed over even when it
    // comes first. If no face of this weight has it, the first regular one serves, so there must
    // be at least one.
    const FontFace* face = FindFace(U'0', bold);
    return face ? *face : *m_regular.at(0);
}

}  // namespace engine
