shader UI/UIButtonHigh
// A pressed button: the same picture, lit up.
vec4 Pixel() {
    vec4 picture = texture(_MainTex, uv) * color;
    return vec4(mix(picture.rgb, vec3(picture.a), 0.25), picture.a);
}
