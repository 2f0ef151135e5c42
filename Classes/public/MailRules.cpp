#include "Classes/public/MailRules.h"

#include "Classes/public/RoleAssist.h"
#include "Classes/public/names/DropKind.h"
#include "protocol/mail.h"

// By the kind of the annex from 1 on. All others are items themselves.
static constexpr int32_t annexItems[] = {
    20,         // ingots
    16,         // silver
    14,         // hero souls
    150,        // guild coins
    13,         // wine, the one that is no currency
    900112,     // merit
    231,        // peak coins
    1944444,    // jade
    1922222,    // luck
    1960002,    // prestige
    132,        // ladder coins
    2400100,    // coins for variants of heroes
};

int32_t itemOfAnnex(const MailAnnexClient& annex) {
    return annex.kind >= 1 && annex.kind <= int(std::size(annexItems)) ? annexItems[annex.kind - 1] : annex.itemId;
}

int32_t annexKindOf(DROP_TYPE currency) {
    if (currency == DropKind::Item) return 0;
    const auto* own =
        std::ranges::find(annexItems, currency, [](int32_t item) { return DROP_TYPE{RoleAssist::getDropTypeByItemId(item)}; });
    return own == std::end(annexItems) ? 0 : int32_t(own - annexItems) + 1;
}
