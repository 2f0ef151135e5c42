// Every screen that has been up, also between two lines of a script: a flash, a notice that leaves by itself.
#pragma once

#include <functional>
#include <set>
#include <string>
#include <vector>

class ScreenClass;

namespace explorer {

class Glimpses {
public:
    Glimpses();
    ~Glimpses();
    Glimpses(const Glimpses&) = delete;
    void forget() { seen_.clear(); }
    std::vector<std::string> names() const;

private:
    void look();

    const std::function<void()> frame_;    // as it was before
    std::set<const ScreenClass*> seen_;
};

}    // namespace explorer
