#pragma once

#include "Engine/Core/Listeners.h"
#include "Engine/Ui/PointerHandler.h"
#include "Engine/Ui/Text.h"

namespace Model {

// A label with links: "… <a href=12>a hero</a> …" shows the words, and a click on them raises onHrefClick
// with "12". Other players can write such texts: listeners must validate the argument.
class HyperlinkText : public Engine::Text, public Engine::PointerHandler {
public:
    Engine::Listeners<const std::string&> onHrefClick;

    // All underlines have the colour of the last colour tag inside a link, or else that of the label.
    bool IsHaveUnderLine() const { return isHaveUnderLine; }
    void SetIsHaveUnderLine(bool value);

    bool Handles(Engine::PointerKind kind) const override;
    void OnPointerClick(const Engine::PointerEvent& event) override;
    void Describe(Engine::Fields& fields) override;

protected:
    std::string ShownText(const std::string& newText) override;
    void BuildMesh(Engine::UiMesh& mesh) override;

private:
    struct HyperlinkInfo {
        std::size_t first, end;           // range of characters in the shown text
        std::string name;                 // the value of href
        std::vector<Engine::Rect> boxes;  // one for each line of the text
    };
    std::vector<HyperlinkInfo> m_HrefInfos;
    std::optional<Engine::Color> underLineColor;
    bool isHaveUnderLine = false;
};

}  // namespace Model
