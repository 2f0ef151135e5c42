// A board with news, as a scene of its own. Nothing leads there at the moment.
#pragma once

#include "Classes/GameMain/widgets/ExitLayer.h"

class GameNoticeScene : public ExitLayer {
public:
    static stage::Scene* scene();
    static void closeNotice();    // on to the login
    bool init() override;
};
