/*
 * Ties the UI classes to the strings by which templates refer to them. Each call passes the class
 * as a template argument and its name as text, so the compiler checks the first but not the
 * second: a misspelt string still compiles. A new UI behaviour needs its own line here before
 * templates can name it, and changing a string affects the templates that use it.
 */
#include "Engine/Ui/Behaviours.h"

#include "Engine/Ui/Button.h"
#include "Engine/Ui/Canvas.h"
#include "Engine/Ui/Image.h"
#include "Engine/Ui/LayoutGroups.h"
#include "Engine/Ui/RecyclingView.h"
#include "Engine/Ui/Slider.h"
#include "Engine/Ui/Text.h"
#include "Engine/Ui/TextInput.h"
#include "Engine/Ui/Toggle.h"

namespace Engine {

void RegisterUiBehaviours() {
    RegisterBehaviour<Canvas>("Canvas");
    RegisterBehaviour<OpacityGroup>("OpacityGroup");
    RegisterBehaviour<ClipArea>("ClipArea");
    RegisterBehaviour<Image>("Image");
    RegisterBehaviour<RawImage>("RawImage");
    RegisterBehaviour<Text>("Text");

    RegisterBehaviour<LayoutElement>("LayoutElement");
    RegisterBehaviour<ContentFitter>("ContentFitter");
    RegisterBehaviour<HorizontalGroup>("HorizontalGroup");
    RegisterBehaviour<VerticalGroup>("VerticalGroup");
    RegisterBehaviour<GridGroup>("GridGroup");

    RegisterBehaviour<Button>("Button");
    RegisterBehaviour<Toggle>("Toggle");
    RegisterBehaviour<ToggleGroup>("ToggleGroup");
    RegisterBehaviour<Slider>("Slider");
    RegisterBehaviour<TextInput>("TextInput");
    RegisterBehaviour<ScrollView>("ScrollView");
    RegisterBehaviour<RecyclingView>("RecyclingView");
}

}  // namespace Engine
