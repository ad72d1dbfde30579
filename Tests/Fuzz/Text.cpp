/*
 * Puts arbitrary typed text between color tags and checks the markup search, the link test and the
 * layout of one label that is reused for all inputs.
 */
#include <cstdlib>

#include "Engine/Core/Application.h"
#include "Engine/Core/Utf16.h"
#include "Engine/Render/Display.h"
#include "Engine/Ui/Canvas.h"
#include "Engine/Ui/Markup.h"
#include "Hotfix/UI/TextHelper.h"
#include "Model/UI/HyperlinkText.h"

namespace {

struct Label {
    Engine::Application app{{.time = Engine::Clock::Mode::Stepped}};
    Engine::Display display{app, Engine::Display::Kind::None};
    Engine::SceneObject& canvas = Engine::SceneObject::Create("canvas", nullptr, true);
    Model::HyperlinkText* text = nullptr;

    Label() {
        canvas.Add<Engine::Canvas>();
        text = &Engine::SceneObject::Create("label", &canvas, true).Add<Model::HyperlinkText>();
    }
};

}  // namespace

// Another player's text inside our own markup: it must never act as a tag or link.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    static Label label;
    const std::string typed(reinterpret_cast<const char*>(data), size);
    const std::string shown = "<color=red>" + Hotfix::TextHelper::AsTyped(typed) + "</color>";
    // Just our own opening and closing tag may be found. A typed "<b>" that still acted as a tag
    // would make it three.
    if (Engine::FindMarkup(Engine::ToUtf16(shown)).size() != 2) std::abort();
    label.text->SetText(shown);
    if (label.text->Handles(Engine::PointerKind::Click)) std::abort();  // there is a link
    label.app.Step();
    // Tags keep their places in the layout, which has one entry more at the end: 21 units around a
    // plain "ab" give 22 entries.
    if (label.text->Layout().characters.size() != Engine::ToUtf16(shown).size() + 1) std::abort();
    return 0;
}
