// Proof that a text comes from somebody who knows a key (HMAC with SHA-256).
#pragma once

#include <string>
#include <string_view>

std::string signatureOf(std::string_view text, std::string_view key);    // in hexadecimal digits
// False without a key. How long it takes tells nothing about the right signature.
bool isSigned(std::string_view text, std::string_view signature, std::string_view key);
