/*
 * Holds the GLSL source for grass that is drawn as many placed copies of one clump. The vertex
 * stage scales each plant for its fade, lights and tints it while it still stands upright, and
 * only then bends it by wind, by whoever walks through it and by the impact mask. It hands two
 * values on, the finished colour and the share of fog, which the pixel stage merely blends. The
 * names LAYERED and SHADOWED switch on further code; a #define for them has to follow the #version
 * line, which GLSL wants first.
 */
namespace Engine;

/// <summary>
/// Grass. All is worked out for each corner, with the light of level ground, so that a blade's root has the ground's
/// colour; a pixel costs next to nothing. What the game gives by name: see the uniforms that begin with "_".
/// </summary>
internal static class FoliageShader
{
    /// <summary>
    /// Rows place0 to place2 turn a corner into a place in the world, and their w parts are the
    /// plant's root. The sort, the gust and the fade are read from the root, so that a whole plant
    /// agrees on them. With _CrossFadeValue at 0.9 the scale is 2 - own, clamped to 1, so all stand
    /// full; at 0.45 it is 1 - own, and each plant has its own size. Bend and push grow with tall,
    /// which keeps roots in place. A sort's g of 0.5 leaves the height as it is, and uv * 15 picks
    /// pixels 0 to 15 of a layer. Shadows fade out between 0.4 and 0.5 from the map's middle.
    /// </summary>
    public const string Vertex = """
        #version 330
        layout(location = 0) in vec3 position;
        layout(location = 3) in vec4 color;           // without alpha it shines by itself
        layout(location = 6) in vec4 place0;
        layout(location = 7) in vec4 place1;
        layout(location = 8) in vec4 place2;
        uniform mat4 toPicture;
        uniform vec4 fog;
        uniform float fogStart;
        uniform vec3 sunDirection;
        uniform vec3 sun;
        uniform vec3 sky;
        uniform vec3 ground;
        uniform int lampCount;
        uniform vec4 lamps[8];
        uniform float now;

        uniform vec4 _TerrainBound_InvSize;         // left, top, 1 / width, 1 / depth of what the pictures cover
        uniform vec4 _GlobalTerrainBound_InvSize;   // the same of the whole map
        uniform sampler2D _PigmentTex;              // the colour at each place
        uniform sampler2D _WindVectorTex;           // where the wind blows to, and how strongly
        uniform float _WindSpeed;
        uniform float _WindPower;
        uniform float _CrossFadeValue;               // 0.9 for all of it
        uniform vec4 _Collision;                    // who walks through it
        uniform float ENABLE_IMPACTMASK;
        uniform sampler2D _ImpactMask;              // alpha: how much of it stands
        out vec3 paint;
        out float hidden;

        #ifdef LAYERED
        layout(location = 2) in vec2 uv;            // which blade of the clump it is, and 1 at its tip
        uniform sampler2D _ArrayIndexTex;           // the sort that grows at each place, and its height
        uniform sampler2DArray _SortTex;            // the colours of each sort
        #endif

        #ifdef SHADOWED
        uniform mat4 toShadow;
        uniform sampler2D shadow;
        uniform vec2 shadowMap;

        float Sunlight(vec3 spot)
        {
            vec3 shade = (toShadow * vec4(spot, 1.0)).xyz * 0.5 + 0.5;
            vec2 edge = abs(shade.xy - 0.5);
            float fade = clamp(5.0 - max(edge.x, edge.y) * 10.0, 0.0, 1.0) * shadowMap.y;
            ivec2 pixel = clamp(ivec2(shade.xy * shadowMap.x), ivec2(0), ivec2(int(shadowMap.x) - 1));
            return texelFetch(shadow, pixel, 0).r < shade.z - 0.002 ? 1.0 - fade : 1.0;
        }
        #endif

        // The nearest pixel: without a card, mixing four costs as much as all the rest.
        vec3 Read(sampler2D map, vec2 place)
        {
            return texelFetch(map, ivec2(place * vec2(textureSize(map, 0))), 0).rgb;
        }

        void main()
        {
            vec3 root = vec3(place0.w, place1.w, place2.w);
            vec4 here = vec4(position, 1.0);
            // Each plant has its moment in a fade.
            float own = fract(dot(root.xz, vec2(12.9898, 78.233)));
            here.xyz *= clamp(_CrossFadeValue * 2.2222 - own, 0.0, 1.0);
        #ifdef LAYERED
            vec3 sort = Read(_ArrayIndexTex, vec2(root.x - _TerrainBound_InvSize.x, _TerrainBound_InvSize.y - root.z) * _TerrainBound_InvSize.zw);
            here.y *= sort.g * 2.0;
        #endif
            vec3 spot = vec3(dot(place0, here), dot(place1, here), dot(place2, here));
            float tall = here.y * place1.y;

            vec2 map = vec2(spot.x - _TerrainBound_InvSize.x, _TerrainBound_InvSize.y - spot.z) * _TerrainBound_InvSize.zw;
            vec3 light = mix(ground, sky, 0.95);
            // Blades that stand up catch a low sun.
            float direct = max(-sunDirection.y, 0.0) + clamp(tall, 0.0, 0.6) * (1.0 + sunDirection.y);
        #ifdef SHADOWED
            direct *= Sunlight(spot - vec3(0.0, tall * 0.7, 0.0));
        #endif
            light += sun * direct;
            for (int i = 0; i < lampCount; i++)
            {
                float near = max(1.0 - length(lamps[i * 2].xyz - spot) / lamps[i * 2].w, 0.0);
                light += lamps[i * 2 + 1].rgb * (near * near * 0.8);
            }
            paint = color.rgb * Read(_PigmentTex, map) * mix(vec3(1.2), light, color.a);

        #ifdef LAYERED
            paint *= texelFetch(_SortTex, ivec3(uv * 15.0, int(sort.r * 255.0 + 0.5)), 0).rgb * 2.0;
        #endif

            vec3 wind = Read(_WindVectorTex, map) * vec3(2.0, 2.0, 1.0) - vec3(1.0, 1.0, 0.0);
            float gust = sin(dot(root.xz, wind.xy) * 0.4 - now * _WindSpeed);
            float flutter = sin(now * _WindSpeed * 2.7 + own * 6.0 + position.x * 9.0);
            float bend = (0.5 + gust * 0.6 + flutter * 0.25) * wind.z * _WindPower * 0.12 * tall;
            paint *= 1.0 + gust * wind.z * tall * 0.12;

            vec2 way = spot.xz - _Collision.xz;
            float away = length(way) + 0.01;
            float push = clamp(1.3 - away, 0.0, 1.0) * step(abs(root.y - _Collision.y), 1.5) * tall;
            spot.xz += wind.xy * bend + way / away * push;
            spot.y -= bend * bend + push * 0.6;

            if (ENABLE_IMPACTMASK > 0.0)
            {
                vec2 cell = vec2(root.x - _GlobalTerrainBound_InvSize.x, _GlobalTerrainBound_InvSize.y - root.z) * _GlobalTerrainBound_InvSize.zw;
                float standing = textureLod(_ImpactMask, 1.0 - cell, 0.0).a;
                spot.y -= tall * (1.0 - standing);
                paint *= standing * 0.5 + 0.5;
            }

            gl_Position = toPicture * vec4(spot, 1.0);
            hidden = clamp((gl_Position.w - fogStart) * fog.a, 0.0, 1.0);
        }
        """;

    /// <summary>
    /// Links with the vertex stage by the names paint and hidden, so renaming one means renaming it
    /// in both. The uniform fog is shared as well: its rgb is the colour mixed in here, while its
    /// alpha is how fast hidden grows beyond fogStart. With fogStart 50 and an alpha of 0.01, a
    /// corner whose w is 75 gets hidden 0.25, so three quarters of the paint remain; from 150 on
    /// only fog is left. Here color is one tint for the whole draw, whereas in the vertex stage
    /// that name is the corner's own colour. Alpha is written as 1, so grass is never see-through.
    /// </summary>
    public const string Pixel = """
        #version 330
        in vec3 paint;
        in float hidden;
        uniform vec4 color;
        uniform vec4 fog;
        out vec4 pixel;
        void main()
        {
            pixel = vec4(mix(paint * color.rgb, fog.rgb, hidden), 1.0);
        }
        """;
}
