shader PostEffect/Hull
// Draws the enlarged hull of a mesh in one colour.
uniform vec4 _Color = 0, 1, 0, 1;

pass
vec4 Pixel() { return _Color; }

pass
vec4 Pixel() { return _Color; }
