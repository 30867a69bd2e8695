#include "engine/text/font.h"

#include <unordered_map>

#include "engine/core/file.h"
#include "engine/core/json.h"
#include "engine/core/log.h"
#include "engine/text/font_face.h"

namespace engine {

DESCRIBED(Font)

namespace {

const std::filesystem::path kFolder = "data/fonts";

/// Never destroyed: they live for the whole run, also for objects with static storage.
std::shared_ptr<FontFace> FaceOf(const std::string& file) {
    static auto* faces = new std::unordered_map<std::string, std::shared_ptr<FontFace>>;
    std::shared_ptr<FontFace>& face = (*faces)[file];
    if (!face) {
        face = std::make_shared<FontFace>(kFolder / file);
    }
    return face;
}

const Json& FontList() {
    static const auto* list = new Json(Json::parse(File::Read(kFolder / "fonts.json").value_or("{}")));
    return *list;
}

}  // namespace

std::shared_ptr<Font> Font::Find(const std::string& fontName) {
    static auto* known = new std::unordered_map<std::string, std::shared_ptr<Font>>;
    if (auto at = known->find(fontName); at != known->end()) {
        return at->second;
    }
    std::shared_ptr<Font>& font = (*known)[fontName];
    auto entry = FontList().find(fontName);
    if (entry == FontList().end()) {
        Log::Error("There is no font '" + fontName + "'");
        return font;
    }
    font = std::make_shared<Font>();
    font->name = fontName;
    for (const std::string file : entry->at("regular")) {
        font->m_regular.push_back(FaceOf(file));
    }
    for (const std::string file : entry->at("bold")) {
        font->m_bold.push_back(FaceOf(file));
    }
    return font;
}

const std::shared_ptr<Font>& Font::Default() {
    static const auto* font = new std::shared_ptr<Font>(Find("Inter"));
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
    const FontFace* face = FindFace(U'0', bold);
    return face ? *face : *m_regular.at(0);
}

}  // namespace engine
