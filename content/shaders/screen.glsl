// Colours are as the screen shows them. Full-screen effects want amounts of light instead and encode them afterwards; the
// quality of the ambient occlusion tells whether there are any.
vec4 onScreen(vec3 color, float alpha) {
    if (frameUniforms.aoSamplingQualityAndEdgeDistance > 0.0) {
        vec3 light = color * (color * (color * 0.305306 + 0.682171) + 0.012523);
        float clear = 1.0 - alpha;                                              // what is seen through it looks the same as without effects
        float solid = mix(1.0 - clear * clear, alpha * alpha, dot(light, vec3(0.21, 0.72, 0.07)));
        return vec4(light * solid, solid);
    }
    return vec4(color * alpha, alpha);
}
