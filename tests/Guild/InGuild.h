// Tests of a guild, as a player uses it.
#pragma once

#include "Classes/Core/role/RoleGuild.h"
#include "server/BareLine.h"
#include "server/guilds.h"
#include "tests/Hands.h"
#include "tests/Looks.h"

class InGuild : public Looks {
protected:
    explicit InGuild(const char* account) : Looks(false) {
        enter(account);
        open();
    }
    static void open() {
        mainScene().enterAssociationLayer();
        play::wait(0.6f);
    }
    static RoleGuild& own() { return role<RoleGuild>(); }
    static std::string lastMail() { return Role::self()->mails.rbegin()->second.title; }
    template<class R> void push(const R& record) {
        server().push(record);
        play::wait(0.5f);
    }
    // Another account in the same guild, on a bare line.
    server::BareLine& comrade() {
        server::BareLine& his = server().bareLine("comrade");
        const int64_t guild = own().guild.common.guildId;    // before the server has a player model of its own
        his.happen([=](server::Player& p, server::Answer& a) {
            if (!guildOf(p)) admit(p, guildsOf(a.world).at(guild), GuildPost::Member, a);
        });
        return his;
    }
    static void pressAll(const std::vector<const char*>& buttons) {
        for (const char* button : buttons) press(button);
    }
};
