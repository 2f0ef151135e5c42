// What a web service says: JSON, with 0 under "ret" when it did what was asked.
#pragma once

#include <memory>
#include <optional>
#include <string>

struct cJSON;

class ServiceAnswer {
public:
    explicit ServiceAnswer(const std::string& body);
    explicit operator bool() const { return bool(json_); }    // false: it is no JSON
    std::optional<int> ret() const;
    const cJSON* operator[](const char* key) const;    // null without the key

private:
    std::unique_ptr<cJSON, void (*)(cJSON*)> json_;
};
