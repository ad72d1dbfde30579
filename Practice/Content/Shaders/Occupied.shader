shader PostEffect/Occupied
// White wherever a body is.
uniform float _Solid = 1;

vec4 Pixel() { return vec4(1.0); }
