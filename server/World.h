// Each zone is a world of its own, with its players and its kept state.
#pragma once

#include "base/Dice.h"
#include "server/Player.h"

#include <functional>

namespace server {

class World : public Keeper {
public:
    World(Worlds&, int32_t zone);

    const int32_t zone;

    Player* player(int32_t roleId) const;             // of any zone, also a rival; null: there is no such
    Player* playerNamed(const std::string&) const;    // among the accounts of this zone
    std::vector<Player*> accounts() const;            // of this zone: all who have a role and are no rivals, by id
    std::vector<Player*> online() const;              // those of them who play now
    bool isOnline(const Player&) const;
    Worlds& worlds() const { return worlds_; }
};

// Somebody's line to the server.
struct Session {
    std::function<void(std::string_view frame)> send;
    Player* account = nullptr;    // set by the login
    Player* player = nullptr;     // once the role is chosen
    bool online = false;          // once the game has his state; only then do pushes reach it
    uint8_t key = 0;              // masks what the game sends from the next frame on; 0: not yet
};

class Store;

// All zones of one server, and what is kept for all of them together.
class Worlds : public Keeper {
public:
    static constexpr int32_t firstAccountId = 1000001;    // rivals have the ids below

    explicit Worlds(const std::string& file);    // in the writable folder; reads all that is there
    ~Worlds() override;
    const std::string& trouble() const;    // why the file can't be used; empty when it can

    World& zone(int32_t number);
    std::vector<World*> inhabited();    // the zones in which an account has a role
    Player* player(int32_t roleId);

    // An account has a player in each zone: at first a copy of the package's sample of that name, or of the one for newcomers.
    // Null when the name can't be one, or when what is stored can't be read: that is left as it is.
    Player* open(const std::string& account, int32_t zone = 1);

    // Why somebody can't play who could if a person mended it, such as a full disk. Set by open() and commit().
    std::string obstacle;
    bool canSave();    // tries again if it couldn't

    // All that was changed since the last of these two calls is saved as one, or is as it was before.
    bool commit();    // false: it couldn't be saved, and is undone
    void rollBack();

    // A part of that can be undone by itself, and has such parts, too.
    void beginStep();
    void undoStep();    // what the innermost has changed so far; without one, everything
    void endStep();

    void setHurried(bool);    // for long runs of commits that nobody waits for: they don't wait for the disk

    struct Clock {
        int64_t ahead{};        // of the machine's, which has been wrong; below 0 while that shows an impossible year
        int32_t doneUntil{};    // all that fell due up to this second has happened
        // The device's time zone then, in seconds from UTC, and the standstill after a journey to the west.
        static constexpr int32_t anyZone = INT32_MAX;
        int32_t zone = anyZone, standsFrom{}, standsUntil{};
        int32_t skipped{};    // by orders, for good
        FIELDS(ahead, doneUntil, zone, standsFrom, standsUntil, skipped)

        int64_t offset() const { return ahead + skipped; }    // from the machine's
    };
    Clock clock;    // saved with every commit
    // False: so much time has passed at once, also over a restart, that nobody could play for more than five weeks.
    bool followMachine();
    Dice dice;
    std::vector<Session*> sessions;    // of all open lines

private:
    friend class Keeper;
    friend class World;
    friend class Exchange;
    void loadStore();
    void loadPlayer(int32_t zone, int32_t roleId, const StoredRows&);
    void takeAsGiven(Player&);
    bool write(const std::map<std::string, StoredRows>&);

    std::unique_ptr<Store> store_;
    std::map<int32_t, std::unique_ptr<World>> zones_;
    std::map<int32_t, std::unique_ptr<Player>> players_;
    std::map<std::pair<int32_t, std::string>, Player*> accounts_;    // by zone and name; null for one that can't be read
    std::vector<Keeper*> changing_;
    std::vector<std::map<Keeper*, Keeper::Values>> steps_;    // under way: what each found where it has changed something
    int32_t lastId_ = firstAccountId - 1;
    int32_t savedSkip_ = 0;
    int64_t machineBefore_ = 0;    // what its clock showed when it was last asked
    int64_t machineBehind_ = 0;    // of that, at the start; 0 once it has been set right
    std::string trouble_;
};

// ---- Rivals are made when somebody first asks for them, and stored once an answer changes them.

int32_t zoneOfRival(int32_t roleId);    // 0: there is no such rival
void makeRival(Player&);                // fills one who has only his id and his world

}    // namespace server
