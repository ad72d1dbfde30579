shader PostEffect/Occupied
// Draws meshes in white, as a mask.
uniform float _Solid = 1;

vec4 Pixel() { return vec4(1.0); }
