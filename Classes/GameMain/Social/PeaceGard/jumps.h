// Where a brotherhood's mission is done.
#pragma once

namespace brothers {

void goToMission(int kind);    // or tells why it is closed

}    // namespace brothers
