#pragma once

class CPrintCollection;
class CPrintDocumentFile;
class CPrintObject;

// The current position of the walk that turns items into print objects. It owns nothing.
struct CInstantiateContext
{
    CPrintDocumentFile& document;
    // The collection that takes the new objects as its children.
    CPrintCollection* parent;
    // The object of the enclosing item. It differs from parent when it is no collection, as a text object isn't.
    CPrintObject* owner;
    // The argument that was passed to CPrintDocumentFile::Load.
    int argument = 0;
    // The text object of the preceding Edit, which takes the EditFields that follow it.
    CPrintObject* currentText = nullptr;
    // The number of items that have been instantiated so far.
    int count = 0;
};
