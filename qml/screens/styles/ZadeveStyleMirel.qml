import Gallery 1.0

StyleMirel {
}
