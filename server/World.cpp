#include "server/World.h"

#include "base/Files.h"
#include "base/Lookup.h"
#include "base/Machine.h"
#include "base/WalkText.h"
#include "server/Clock.h"
#include "server/Exchange.h"
#include "server/Sample.h"
#include "server/Store.h"

namespace server {

// ---- One zone

World::World(Worlds& all, int32_t number) : Keeper(all, format("zone %d", number)), zone(number) {}

Player* World::player(int32_t roleId) const { return worlds_.player(roleId); }

std::vector<Player*> World::accounts() const {
    std::vector<Player*> found;
    for (auto p = worlds_.players_.lower_bound(Worlds::firstAccountId); p != worlds_.players_.end(); ++p)
        if (p->second && &p->second->world == this && !p->second->name().empty()) found.push_back(p->second.get());
    return found;
}

Player* World::playerNamed(const std::string& name) const {
    for (Player* p : accounts())
        if (p->name() == name) return p;
    return nullptr;
}

bool World::isOnline(const Player& p) const {
    return std::ranges::any_of(worlds_.sessions, [&](const Session* s) { return s->online && s->player == &p; });
}

std::vector<Player*> World::online() const {
    std::map<int32_t, Player*> found;    // some play by two lines
    for (const Session* s : worlds_.sessions)
        if (s->online && &s->player->world == this) found[s->player->id] = s->player;
    std::vector<Player*> all;
    for (const auto& [id, p] : found) all.push_back(p);
    return all;
}

// ---- All of them

static constexpr int64_t day = 86400, fiveWeeks = 35 * day;

// What the machine's clock can show since then. A world that is still in the calendar's first year has never seen the right one,
// and none begins in the last year.
static int64_t latestSince(int32_t done) {
    return done < timeOn(366) ? lastTime - 365 * day : std::min<int64_t>(lastTime, int64_t(done) + longestPause);
}

Worlds::Worlds(const std::string& file)
    : Keeper(*this, "server"), dice(uint64_t(machine->microseconds())),
      store_(std::make_unique<Store>(files::writablePath() + file)) {
    clock.doneUntil = nowSeconds() <= latestSince(0) ? int32_t(nowSeconds()) : timeOn(0);    // of a new world
    loadStore();
    clock.doneUntil = std::clamp(clock.doneUntil, 0, lastTime);    // somebody may have edited it
    machineBefore_ = clock.doneUntil - clock.offset();
    machineBehind_ = std::max<int64_t>(machineBefore_ - nowSeconds(), 0);
    savedSkip_ = clock.skipped;
}

// ---- The machine's clock can be hours, years or decades off until the network sets it right. Time never goes back: then it is
// ahead of that clock, until a pause was long enough for the clock to come as far. As a rule that is a night.

// So much of it a pause makes up for: all, or at least what goes beyond whole days, so that midnight is midnight again. One of
// more than five weeks also makes up for its own days but one, so that a new day begins.
static int64_t madeUpFor(int64_t ahead, int64_t moved) {
    if (moved >= ahead) return ahead;
    const int64_t hours = ahead % day, wholeDays = moved > fiveWeeks ? (moved - hours) / day * day - day : 0;
    return moved >= hours ? wholeDays + hours : 0;
}

bool Worlds::followMachine() {
    const int64_t now = nowSeconds();
    int64_t moved = now - std::exchange(machineBefore_, now);
    if (moved >= machineBehind_) {    // it is set right: so much hasn't passed
        const int64_t setRight = std::exchange(machineBehind_, 0);
        moved -= setRight;
        clock.ahead -= setRight;
    }
    const int64_t shown = now + clock.skipped, unmoved = clock.doneUntil - shown, before = clock.ahead;
    const int64_t latest = latestSince(clock.doneUntil);
    if (shown <= latest) clock.ahead -= madeUpFor(clock.ahead, moved);
    // In an impossible year, time goes on from where it was.
    if (shown + clock.ahead > latest || clock.ahead < unmoved) clock.ahead = unmoved;
    return moved + clock.ahead - before <= fiveWeeks;
}

Worlds::~Worlds() = default;

const std::string& Worlds::trouble() const { return trouble_.empty() ? store_->trouble() : trouble_; }

void Worlds::loadStore() {
    for (const auto& [keeper, rows] : store_->readAll()) {
        int32_t number = 0, roleId = 0;
        const int numbers = std::sscanf(keeper.c_str(), "zone %d player %d", &number, &roleId);
        std::string unreadable;
        if (numbers == 2) loadPlayer(number, roleId, rows);
        else if (numbers == 1) unreadable = zone(number).loadAll(rows);
        else if (keeper == key_) unreadable = loadAll(rows);
        else if (keeper == "clock" && !wire::scanStored(valueIn(rows, "time"), wire::field(clock))) unreadable = "time";
        if (!unreadable.empty()) trouble_ = format("What is stored as \"%s\" for %s can't be read.", unreadable, keeper);
    }
}

// One who can't be read keeps his id and his account, so that nothing overwrites him; a rival is made anew. Somebody may have
// edited the id, too: then it's another's, or a rival's of another zone.
void Worlds::loadPlayer(int32_t number, int32_t roleId, const StoredRows& rows) {
    constexpr int32_t farOff = 1000000000;    // nobody got such an id from us, and those of newcomers don't go on from it
    auto p = std::make_unique<Player>(zone(number), roleId);
    const std::string unreadable = p->loadAll(rows), account = p->account();
    std::unique_ptr<Player>& known = players_[roleId];
    const bool his = !known && (roleId >= firstAccountId || zoneOfRival(roleId) == number);
    if (!his || !unreadable.empty()) {
        logError("server", "%s: can't read \"%s\"", p->key_, his ? unreadable : "role id");
        p.reset();
    }
    if (!account.empty()) accounts_.try_emplace({number, account}, p.get());
    if (p) known = std::move(p);
    if (!known && roleId < firstAccountId) players_.erase(roleId);
    if (roleId < farOff) lastId_ = std::max(lastId_, roleId);
}

World& Worlds::zone(int32_t number) {
    std::unique_ptr<World>& world = zones_[number];
    if (!world) world = std::make_unique<World>(*this, number);
    return *world;
}

std::vector<World*> Worlds::inhabited() {
    std::vector<World*> found;
    for (const auto& [account, p] : accounts_)
        if (p && !p->name().empty() && (found.empty() || found.back() != &p->world)) found.push_back(&p->worldToChange());
    return found;
}

// What he was made with is no change of the running answer: nothing undoes or pushes it.
void Worlds::takeAsGiven(Player& p) {
    std::erase(changing_, &p);
    for (auto& step : steps_) step.erase(&p);
    p.keepChanges();
}

Player* Worlds::player(int32_t roleId) {
    if (const auto* known = findIn(players_, roleId)) return *known && !(*known)->name().empty() ? known->get() : nullptr;
    const int32_t number = roleId < firstAccountId ? zoneOfRival(roleId) : 0;
    if (number == 0) return nullptr;
    Player& rival = *(players_[roleId] = std::make_unique<Player>(zone(number), roleId));
    makeRival(rival);
    takeAsGiven(rival);
    store_->asMade.push_back(roleId);
    return &rival;
}

Player* Worlds::open(const std::string& account, int32_t number) {
    constexpr size_t longestAccount = 200;
    if (account.empty() || account.size() > longestAccount) return nullptr;
    const std::pair key(std::max(number, 1), account);
    if (Player** known = findIn(accounts_, key)) {
        if (!*known)
            obstacle = format("What is stored of \"%s\" can't be read. It is left as it is, in %s.", account, store_->path);
        return *known;
    }

    auto p = std::make_unique<Player>(zone(key.first), lastId_ + 1);
    const bool filled = Sample::fill(*p, account);
    takeAsGiven(*p);
    if (!filled || !write({{p->key_, p->unsaved()}})) return nullptr;
    p->stored_ = true;
    return accounts_[key] = (players_[++lastId_] = std::move(p)).get();
}

// ---- Transactions

bool Worlds::write(const std::map<std::string, StoredRows>& rows) {
    if (store_->write(rows)) return true;
    obstacle = format("Nothing can be saved, so the game can't go on.\n%s", store_->refusal());
    return false;
}

// First what still waits: the clock alone would say that all has happened which fell due.
bool Worlds::canSave() { return store_->refusal().empty() || (commit() && write({{"clock", {{"time", wire::print(clock)}}}})); }

// What changed in a hurried commit becomes part of the next one that isn't.
bool Worlds::commit() {
    // Games may ask for any id. A rival whom nothing has changed is the same when he is made again, so only as many stay as ten
    // zones have: making them takes a while.
    constexpr size_t mostAsMade = 3500;
    for (; store_->asMade.size() > mostAsMade; store_->asMade.pop_front()) {
        const auto rival = players_.find(store_->asMade.front());
        const Player& p = *rival->second;
        if (!p.stored_ && !p.isChanging() && !store_->unsaved.contains(rival->second.get())) players_.erase(rival);
    }
    if (store_->hurried) {
        for (Keeper* keeper : std::exchange(changing_, {})) {
            ++keeper->revision_;
            keeper->dropPassing();
            store_->unsaved[keeper].merge(keeper->before_);
            keeper->keepChanges();
        }
        return true;
    }
    std::map<Keeper*, Store::Values> changed = store_->unsaved;
    for (Keeper* keeper : changing_) changed[keeper].insert(keeper->before_.begin(), keeper->before_.end());
    Store::Rows rows;
    for (auto& [keeper, before] : changed) {
        keeper->before_.swap(before);
        if (StoredRows unsaved = keeper->unsaved(); !unsaved.empty()) rows[keeper->key_] = std::move(unsaved);
        keeper->before_.swap(before);
    }
    // What fell due and changed nothing may as well happen again after a restart: it needs no write of its own.
    if (!rows.empty() || clock.skipped != savedSkip_) {
        rows["clock"]["time"] = wire::print(clock);
        if (!write(rows)) {
            rollBack();
            return false;
        }
        savedSkip_ = clock.skipped;
    }
    for (const auto& [keeper, before] : changed) {
        const bool saved = rows.contains(keeper->key_);
        keeper->stored_ |= saved;
        keeper->revision_ += saved;
        keeper->keepChanges();
    }
    store_->unsaved.clear();
    changing_.clear();
    return true;
}

void Worlds::setHurried(bool hurried) {
    store_->hurried = hurried;
    if (!hurried && !store_->unsaved.empty()) commit();
}

void Worlds::rollBack() {
    clock.skipped = savedSkip_;
    for (auto& step : steps_) step.clear();
    for (Keeper* keeper : std::exchange(changing_, {})) keeper->undoChanges();
}

void Worlds::beginStep() { steps_.emplace_back(); }

void Worlds::undoStep() {
    if (steps_.empty()) return rollBack();
    for (const auto& [keeper, before] : std::exchange(steps_.back(), {})) keeper->restore(before);
}

void Worlds::endStep() {
    auto ended = std::move(steps_.back());
    steps_.pop_back();
    if (steps_.empty()) return;
    for (auto& [keeper, before] : ended) steps_.back()[keeper].merge(before);    // the outer one has found the same, or older
}

}    // namespace server
