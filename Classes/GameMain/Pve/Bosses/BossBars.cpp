/*
 * Draws HP of many bars with four gauges in rotation, picking the colour by how many bars are
 * lost; make() must build the gauges before show() can set them.
 */
#include "Classes/GameMain/Pve/Bosses/BossBars.h"

BossBars::BossBars(ScreenCore& s)
    : yellow_(s, "spHuangse"), green_(s, "spProgress"), orange_(s, "spJuse"), red_(s, "spHongse"), left_(s, "HPLeft") {}

void BossBars::make() {
    int i = 0;
    for (const auto* picture : {&yellow_, &green_, &orange_, &red_}) gauges_[i++] = gauge(**picture, Grow::Right);
    show({1, 1, 100, 100});
}

void BossBars::show(const BossHp& hp) {
    const int64_t lost = int64_t(hp.allBars) - hp.bars, colours = std::size(gauges_);
    // With 7 of 10 bars left, 3 are lost: the current colour is index 3 and the next is 0. Adding
    // colours keeps a negative remainder in range.
    const int64_t current = (lost % colours + colours) % colours, next = (current + 1) % colours;
    for (int64_t i = 0; i < colours; ++i) {
        const bool beneath = i == next && hp.bars > 1;
        gauges_[i].set(beneath ? 999 : hp.inBar, beneath ? 1000 : hp.ofBar);
        if (ProgressTimer* bar = gauges_[i].timer()) {
            bar->setVisible(i == current || beneath);
            bar->setZOrder(i == current);
        }
    }
    left_->setString("x%d", hp.bars);
    left_->setVisible(hp.bars > 0);
    left_->setZOrder(10);
}
