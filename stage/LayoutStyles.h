// Named styles and templates of layouts. config/styles.xml has those of the house; a layout may define more for itself.
//
//     <style id="note" px="20" color="122 84 48"/>
//     <text style="note left" px="18"/>          its own attributes count first, then those of the later style
//
//     <template id="price" icon="UI/coin.png" text="">                  parameters, with their defaults
//       <sprite file="{icon}"><text if="{text}" text="{text}"/><content/></sprite>
//     </template>
//     <price text="5" at="80 40">...</price>     other attributes go to the template's root, children to <content/> or to its end
//
// In a template, an attribute that comes out empty is left out, and so is an element whose `if` does, or whose `unless` doesn't.
// An element with `menu="Class"` gets a menu of that class around it, unless it stands in one.
//
// Inside of the 2D layer.
#pragma once

#include "stage/LayoutFile.h"

namespace tinyxml2 {
class XMLElement;
}

namespace stage {

// An element as it is written.
struct Markup {
    std::string tag;
    int line = 0;
    std::vector<LayoutElement::Attribute> attributes;
    std::vector<Markup> children;
};

Markup withStyles(const tinyxml2::XMLElement& root);    // no style and no template is left in it, and no timeline
void forgetStyles();

}    // namespace stage
