// How a mount gains levels on the shared screen of feeding.
#pragma once

#include "Classes/GameMain/Items/Mount/feed.h"
#include "Classes/GameMain/kit/Strengthen/IStrengthLayer.h"

// The plain way: up to five mounts, and no preview. No screen installs it today.
class ItemStrengthStrategy : public IStrengthStrategy {
public:
    using IStrengthStrategy::IStrengthStrategy;

    void doHandler() override;
    uint32_t replyId() const override;
    void onMessage(const NetworkMsg&) override;
    void returnHandler() override;

protected:
    void draw(bool rebuild) override;
    virtual void showFed(const Flag&);
    const Flag* mount() const { return MountRef(uuid_).get(); }
};

// Takes as much as the last level needs, and shows what will come of it.
class HorseStrengthStrategy : public ItemStrengthStrategy {
public:
    using ItemStrengthStrategy::ItemStrengthStrategy;
    int addUUID(int64_t uuid, int count, bool tip) override;

private:
    void draw(bool rebuild) override;
    void showFed(const Flag&) override;
};
