/*
 * Loads a file through getFileDataCrypto and parses it into a document that the reader owns;
 * elements handed out point into that document.
 */
#include "base/XmlReader.h"

#include "base/Buffer.h"
#include "base/DataFile.h"

#include <tinyxml2.h>

XmlReader::XmlReader(const std::string& path) : document_(new tinyxml2::XMLDocument(true, tinyxml2::PRESERVE_WHITESPACE)) {
    const auto text = getFileDataCrypto(path);
    csv::Assert(text.has_value(), "getFileData Error: %s", path);
    const auto result = text ? document_->Parse(text->data(), text->size()) : tinyxml2::XML_ERROR_EMPTY_DOCUMENT;
    csv::Assert(result == tinyxml2::XML_SUCCESS, "Xml Parse Error: %s", path);
}

// Defined here because the header only declares XMLDocument, and unique_ptr needs the whole type
// to delete it.
XmlReader::~XmlReader() = default;

tinyxml2::XMLElement* XmlReader::getRootElement() { return document_->FirstChildElement(); }
