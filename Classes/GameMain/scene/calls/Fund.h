// What the main scene tells the common fund, whether its page is up or not.
#pragma once

namespace calls {

void fundRecharged(int amount);    // so much more than before

}    // namespace calls
