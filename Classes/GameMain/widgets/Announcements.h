// What the server announces is a row of PublicTableData, with a part of the message in the place of each "%s".
#pragma once

#include "stage/Geometry.h"

#include <string>
#include <vector>

struct AnnouncedWords {
    std::string text;
    stage::Color color = stage::white;
};

// The words of the row in white, and the parts in its colours. Without a row there are only the parts.
std::vector<AnnouncedWords> announcementText(int id, const std::vector<std::string>& parts);
