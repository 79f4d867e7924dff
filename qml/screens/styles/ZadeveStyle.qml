import Gallery 1.0

Style {
}
