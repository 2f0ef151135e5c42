/*
 * Shows the page and the bar and sets the layer state, then starts the entering action.
 */
#include "Classes/GameMain/kit/uncover.h"

#include "Classes/GameMain/scene/GameMainScene.h"

void uncover(Node& page, GameMainLayerState state) {
    page.setVisible(true);
    mainScene().showBar(true);
    mainScene().setCurrentLayerState(state);
    mainScene().runEnterActionByBlackLayer();
}
