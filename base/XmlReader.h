// One of the package's enciphered XML files, parsed. Blanks and line breaks in its texts are kept.
#pragma once

#include <memory>
#include <string>

namespace tinyxml2 {
class XMLDocument;
class XMLElement;
}    // namespace tinyxml2

class XmlReader {
public:
    explicit XmlReader(const std::string& path);
    ~XmlReader();

    tinyxml2::XMLElement* getRootElement();    // null without a readable file; lives as long as the reader

private:
    std::unique_ptr<tinyxml2::XMLDocument> document_;
};
