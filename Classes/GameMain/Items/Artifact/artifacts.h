// What the screens of the divine artifacts share.
#pragma once

#include <string>

void equipArtifact(int id);            // at once: the server says nothing unless it refuses
std::string artifactPoster(int id);    // the picture that tells of its skill
