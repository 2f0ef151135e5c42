// The light behind a chest, green and purple. Its timeline moves it, and no code writes to it.
#include "Classes/GameMain/widgets/Screen.h"

class ContestPveEffect1 : public Screen<ContestPveEffect1> {
    BIND(Sprite, lvse, zise)
};
SCREEN(ContestPveEffect1)
