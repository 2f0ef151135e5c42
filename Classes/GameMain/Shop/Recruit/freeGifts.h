// The tavern's free gifts: tasks that count draws.
#pragma once

bool freeGiftWaits();
