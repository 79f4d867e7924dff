#pragma once

class CPrintCollection;
class CPrintDocumentFile;
class CPrintObject;

// Where the walk that turns items into print objects stands. Owns nothing.
struct CInstantiateContext
{
    CPrintDocumentFile& document;
    // Takes the new objects as its children.
    CPrintCollection* parent;
    // The object of the enclosing item; also the parent when it is a collection.
    CPrintObject* owner;
    // What Load was given.
    int argument = 0;
    // The text object of the Edit before, for the fields that follow it.
    CPrintObject* currentText = nullptr;
    // Items so far.
    int count = 0;
};
