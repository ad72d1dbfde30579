shader UI/Default_Mask_Circular
// Darkens everything but a circle. Centre and radius are in units of the canvas, from its centre.
uniform vec4 _Center;
uniform float _Silder;

vec4 Pixel() {
    return texture(_MainTex, uv) * color * smoothstep(-1.0, 5.0, distance(place, _Center.xy) - _Silder);
}
