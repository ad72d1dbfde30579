#pragma once

#include "Engine/Core/Listeners.h"
#include "Engine/Ui/PointerHandler.h"
#include "Engine/Ui/Text.h"

namespace Model {

// A label with links to touch: "… <a href=12>a hero</a> …" shows the words, and a touch on them raises
// onHrefClick with "12". Mails and other players write such texts: whoever listens looks at what he gets.
class HyperlinkText : public Engine::Text, public Engine::PointerHandler {
public:
    Engine::Listeners<const std::string&> onHrefClick;

    // All lines have one colour: that of the last colour tag inside a link, else the label's.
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
        std::size_t first, end;           // its characters in the shown text
        std::string name;                 // where it leads
        std::vector<Engine::Rect> boxes;  // one for each line that it stands on
    };
    std::vector<HyperlinkInfo> m_HrefInfos;
    std::optional<Engine::Color> underLineColor;
    bool isHaveUnderLine = false;
};

}  // namespace Model
