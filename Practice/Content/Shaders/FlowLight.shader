shader halvendor/UI/FlowLight
// Light that runs over a picture repeatedly, or stays where _LightMovetime puts it.
uniform sampler2D _LightTex;
uniform vec4 _LightColor = 1, 1, 1, 1;
uniform float _LightPower = 1;
uniform float _LightScale = 1;
uniform float _LightAngle = 45;
uniform float _LightDuration = 1;
uniform float _LightInterval = 3;
uniform float _LightOffSetX = 0;
uniform float _LightMovetime = 0;
uniform float _LightIsLoop = 1;

vec4 Pixel() {
    vec4 picture = texture(_MainTex, uv) * color;
    float sweep = _LightIsLoop > 0.5 ? mod(_Time, max(_LightInterval, 0.01)) / max(_LightDuration, 0.01)
                                     : _LightMovetime;
    float angle = radians(_LightAngle);
    // The position along the light's path, from 0 to 1.
    float along = dot(part - 0.5, vec2(sin(angle), cos(angle))) / (abs(sin(angle)) + abs(cos(angle))) + 0.5;
    float from = (along - _LightOffSetX - sweep * 1.6 + 0.3) / (0.3 * max(_LightScale, 0.01));
    float light = max(1.0 - abs(from), 0.0);
    if (textureSize(_LightTex, 0).x > 1) light = texture(_LightTex, vec2(from * 0.5 + 0.5, 0.5)).a * step(abs(from), 1.0);
    return picture + vec4(_LightColor.rgb * (light * light * _LightPower * _LightColor.a * picture.a), 0.0);
}
