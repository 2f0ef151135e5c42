// Announcements of the server, one after the other as a banner above everything, but never over the loading screen.
#pragma once

namespace protocol {
struct STRUCT_NS_ROLE_PUBLIC_TO_ROLE;
}

struct NewPublicManager {
    static constexpr int loadingTag = 34273;    // of a loading screen in its scene

    static void addPublic(const protocol::STRUCT_NS_ROLE_PUBLIC_TO_ROLE&);
    static void onShowPublic();    // the next one, in the place of one that still runs
};
