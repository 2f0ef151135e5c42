// What concerns the account, and no screen.
#pragma once

void offerToChangeAccount();    // asks first
