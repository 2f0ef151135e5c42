// The ranking of the world boss, as its page and its pop-up show it.
#pragma once

#include <string>

std::string hoursText(const char* key, int rest);    // the text takes hours, minutes and seconds
