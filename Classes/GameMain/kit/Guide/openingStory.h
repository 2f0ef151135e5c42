// The story with which a new player begins. `mainScene().enterCommDarkBG` opens it.
#pragma once

bool openingStoryShows();
