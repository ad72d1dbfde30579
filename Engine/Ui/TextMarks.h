#pragma once

#include "Engine/Ui/Graphic.h"
#include "Engine/Ui/Text.h"

namespace Engine {

// Draws the caret, the selection and the underline of composed text for a text input. It is a separate object
// in front of the label.
class TextMarks : public Graphic {
public:
    static TextMarks& Create(Text& label);

    // Character indices of the label.
    struct Marks {
        std::size_t caret = 0;
        TextRange selected, underlined;
    };
    void Show(const Marks& marks);
    // Lets the caret blink. Each change restarts it.
    void OnLateFrame() override;
    // Returns the caret's rectangle in the label's local space.
    Rect Caret() const;

    Texture* MainTexture() const override;

protected:
    void BuildMesh(UiMesh& mesh) override;

private:
    Handle<Text> label;
    Marks marks;
    float since = 0;
    bool caretShows = true;
};

}  // namespace Engine
