// The one pass of MobileBloomNew: what is bright nearby shines onto each pixel.
uniform vec4 _Parameter;    // z: threshold, w: strength
uniform vec4 _OffsetsA, _OffsetsB;

vec3 Bright(vec2 offset)
{
    return max(texture(_MainTex, at + 3.0 * offset).rgb - _Parameter.z, 0.0);
}

void main()
{
    vec3 glow = Bright(_OffsetsA.xy) + Bright(_OffsetsA.zw) + Bright(_OffsetsB.xy) + Bright(_OffsetsB.zw);
    result = vec4(texture(_MainTex, at).rgb + 0.25 * _Parameter.w * glow, 1.0);
}
