// What an account starts with: "server/ACCOUNT.txt" of the package, then each feature's file in the folder "server/ACCOUNT/".
// They hold rows as the store does, a name and its value. `values` and `owns` add to what earlier files gave.
#pragma once

#include "server/Player.h"

namespace server {

inline std::string sampleOfStrangers = "newcomer";    // "graduate" for scripts and tests: he has no tutorial

class Sample {
public:
    static bool fill(Player&, const std::string& account);    // an account without a sample takes that of strangers

private:
    explicit Sample(Player& p) : player_(p) {}
    bool read(const std::string& file);
    bool take(const std::string& name, std::string_view value);

    Player& player_;
};

}    // namespace server
