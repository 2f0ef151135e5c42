// A speech bubble with a hero's name, which other layouts may embed.
#include "Classes/GameMain/widgets/Screen.h"

class ClubBubble : public Screen<ClubBubble> {
    BIND(Label, lblFamerName)
};
SCREEN(ClubBubble)
