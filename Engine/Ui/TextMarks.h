#pragma once

#include "Engine/Ui/Graphic.h"
#include "Engine/Ui/Text.h"

namespace Engine {

// Where somebody writes in a label: the caret, what is selected, what is not written out yet. It lies in
// front of the letters, on an object of its own with the space of the label.
class TextMarks : public Graphic {
public:
    static TextMarks& Create(Text& label);

    // By characters of the label.
    struct Marks {
        std::size_t caret = 0;
        Stretch selected, underlined;
    };
    void Show(const Marks& marks);
    // The caret blinks, anew from each change on.
    void OnLateFrame() override;
    // In the space of the label.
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
