// The passes of MobileBloom2.
uniform sampler2D _Bloom;
uniform vec4 _Parameter;    // z: threshold, w: strength
uniform vec4 _OffsetsA, _OffsetsB;

vec3 Around()
{
    return 0.25 * (texture(_MainTex, at + _OffsetsA.xy) + texture(_MainTex, at + _OffsetsA.zw) +
                   texture(_MainTex, at + _OffsetsB.xy) + texture(_MainTex, at + _OffsetsB.zw)).rgb;
}

void main()
{
#if PASS == 0
    result = vec4(texture(_MainTex, at).rgb + texture(_Bloom, at).rgb, 1.0);
#elif PASS == 1
    result = vec4(max(Around() - _Parameter.z, 0.0) * _Parameter.w, 1.0);
#else
    result = vec4(Around(), 1.0);
#endif
}
