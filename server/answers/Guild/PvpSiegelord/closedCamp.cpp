// The camp of the war for cities, which this server doesn't play yet: whoever knocks hears that it is closed. Each line goes
// with the first real answer to its request.
#include "protocol/citywarcamp.h"
#include "protocol/citywarmap.h"
#include "server/citywar.h"

namespace server {

template<class Request, class Reply> static void refuse(Player&, const Request&, Answer& a) {
    a.refuse(Reply{.result = citywar::NotOpenYet});
}

ANSWERS((refuse<STRUCT_NCS_FAMILY_CITY_FIGHT_ENTER_MAINCITY_REQUEST, STRUCT_NCS_FAMILY_CITY_FIGHT_ENTER_MAINCITY_RESPONSE>),
        (refuse<STRUCT_NCS_FAMILY_CITY_FIGHT_ENTER_JUNJICHU_REQUEST, STRUCT_NCS_FAMILY_CITY_FIGHT_ENTER_JUNJICHU_RESPONSE>),
        (refuse<STRUCT_NCS_FAMILY_CITY_FIGHT_ENTER_CITY_REQUEST, STRUCT_NCS_FAMILY_CITY_FIGHT_ENTER_CITY_RESPONSE>),
        (refuse<STRUCT_NCS_FAMILY_CITY_FIGHT_ASK_MALL_DATA_REQUEST, STRUCT_NCS_FAMILY_CITY_FIGHT_ASK_MALL_DATA_RESPONSE>),
        (refuse<STRUCT_NCS_FAMILY_CITY_FIGHT_ASK_MENGJIANG_REQUEST, STRUCT_NCS_FAMILY_CITY_FIGHT_ASK_MENGJIANG_RESPONSE>))

}    // namespace server
