/*
 * Parses a JSON body once and owns the tree, so pointers from operator[] are valid only as long as
 * the answer lives.
 */
#include "Classes/GameMain/services/ServiceAnswer.h"

#include <cjson/cJSON.h>

ServiceAnswer::ServiceAnswer(const std::string& body) : json_(cJSON_Parse(body.c_str()), cJSON_Delete) {}

const cJSON* ServiceAnswer::operator[](const char* key) const { return cJSON_GetObjectItemCaseSensitive(json_.get(), key); }

std::optional<int> ServiceAnswer::ret() const {
    const cJSON* number = (*this)["ret"];
    // A "ret" that is missing or no number gives nullopt, which callers can tell from 0.
    return cJSON_IsNumber(number) ? std::optional(number->valueint) : std::nullopt;
}
