/*
 * Holds the GLSL text of the world's shaders in pieces: some only define functions, and the ones
 * with a main call them. The pieces therefore have to be joined with `frame` first, `develop`
 * before `fragmentDevelop`, and helpers before the main that uses them. Names in capitals, such as
 * GROUND or SHADOW_TAPS, are defines that must stand before the text that asks for them. What a
 * vertex piece hands out, its fragment piece takes in under the same name and type. Renderer::Use
 * copies a FrameBlock as raw bytes into the uniform block, so both have to keep the same members
 * in the same order.
 */
#pragma once

#include <string_view>

// Everything is lit and developed at the vertices, once in the sun and once in the shade: small rounded shapes need no
// more, and a phone's fragments stay cheap. They look up the shadow and choose.
// Colours are squared on their way in and rooted on their way out, so that light adds up as it does in the world.
namespace engine::shaders {

// What all of them know of the frame; its twin in frame_block.h explains the parts.
inline constexpr std::string_view frame = R"(
layout(std140) uniform Frame {
    mat4 viewProjection;
    mat4 toShadow;
    vec4 eye;
    vec4 toSun;
    vec4 sunLight;
    vec4 skyLight;
    vec4 groundLight;
    vec4 skyTop;
    vec4 horizon;
    vec4 fog;
    vec4 grade;
    vec4 surroundings;
    vec4 openings[MOST_OPENINGS];
    ivec4 counts;
};
)";

// From light to what is seen, for vertices and fragments.
inline constexpr std::string_view develop = R"(
vec3 Developed(vec3 light) {
    light *= grade.x;
    float grey = dot(light, vec3(0.25, 0.6, 0.15));
    light = max(mix(vec3(grey), light, grade.y), 0.0);
    light = light * (1.0 + light * 0.10) / (1.0 + light * 0.70);  // a soft shoulder keeps bright things coloured
    return sqrt(light * 1.19);
}
// The picture gets darker away from the sun. `place`: from its middle; 1 is its width or height.
float FallOff(vec2 place) { return 1.024 - dot(place, place * 0.172 + vec2(0.033, -0.025)); }
)";

// For what has no vertices between the picture's edges.
inline constexpr std::string_view fragmentDevelop = R"(
float FallOff() { return FallOff(gl_FragCoord.xy * vec2(eye.w, fog.w) - 0.5); }
vec3 Develop(vec3 light) { return Developed(light) * FallOff(); }
)";

// Returns how much sun reaches a place in the shadow map, from 0 to 1; `place.z` is the depth to
// compare with. The four taps rely on linear filtering, as each lies between two texels on both
// axes and so reads four at once. The two weights of an axis add up to 4, hence the division by
// 16. With `part` 0 they are 3 and 1, at -1/3 and 1 texel from the corner, which weighs three
// texels as 1, 2, 1; with 0.5 they are 2 and 2, at -0.25 and 1.25. `grade.w` must be one divided
// by the map's size, or the taps miss their texels.
inline constexpr std::string_view shadow = R"(
uniform sampler2DShadow shadowMap;
float Sunlit(vec3 place) {
#if SHADOW_TAPS == 1
    float lit = texture(shadowMap, place);
#else
    // Four weighted taps between texels make an even ramp three texels wide.
    float texel = grade.w;
    vec2 at = place.xy / texel + 0.5;
    vec2 corner = floor(at);
    vec2 part = at - corner;
    corner = (corner - 0.5) * texel;
    vec2 weight0 = 3.0 - 2.0 * part;
    vec2 weight1 = 1.0 + 2.0 * part;
    vec2 tap0 = ((2.0 - part) / weight0 - 1.0) * texel + corner;
    vec2 tap1 = (part / weight1 + 1.0) * texel + corner;
    float lit = weight0.x * weight0.y * texture(shadowMap, vec3(tap0, place.z)) +
                weight1.x * weight0.y * texture(shadowMap, vec3(tap1.x, tap0.y, place.z)) +
                weight0.x * weight1.y * texture(shadowMap, vec3(tap0.x, tap1.y, place.z)) +
                weight1.x * weight1.y * texture(shadowMap, vec3(tap1, place.z));
    lit /= 16.0;
#endif
    return lit;
}
)";

// The vertices of a mesh come from buffers or, with PIECES, from the texture that mesh_pieces.h describes.
inline constexpr std::string_view placement = R"(
#ifdef PIECES
layout(location = 0) in float firstVertex;
uniform highp usampler2D meshPieces;
vec3 position;
vec3 normal;
vec4 color;
void ReadVertex() {
    int place = int(firstVertex) + gl_VertexID;
    uvec4 bits = texelFetch(meshPieces, ivec2(place & 1023, place >> 10), 0);
    uvec3 steps = uvec3(bits.x & 0x1fffffu, (bits.x >> 21) | ((bits.y & 0x3ffu) << 11), (bits.y >> 10) & 0x1fffffu);
    position = (vec3(steps) - 1048576.0) / 8192.0;
    normal = vec3(uvec3(bits.z, bits.z >> 10, bits.z >> 20) & 0x3ffu) / 511.5 - 1.0;
    color = vec4(uvec4(bits.w, bits.w >> 8, bits.w >> 16, bits.w >> 24) & 0xffu) / 255.0;
}
#else
layout(location = 0) in vec3 position;
layout(location = 1) in vec3 normal;
layout(location = 2) in vec4 color;
void ReadVertex() {}
#endif
layout(location = 3) in vec4 row0;
layout(location = 4) in vec4 row1;
layout(location = 5) in vec4 row2;
layout(location = 6) in vec4 tint;
layout(location = 7) in vec4 surface;  // how much it shines in its own colour, how pale that is
layout(location = 8) in vec4 life;
layout(location = 9) in float pit;
invariant gl_Position;  // the same depth from every shader
#ifdef STILL
vec3 Placed(vec3 point) {
    vec4 p = vec4(point, 1.0);
    return vec3(dot(row0, p), dot(row1, p), dot(row2, p));
}
#else
vec3 Placed(vec3 point) {
    float moment = skyLight.w + life.w * 60.0;
    float bow = sin(min(fract(moment * 0.2) * 3.0, 1.0) * 6.2832);  // twice, then a pause
    bow *= bow * (life.y < 0.5 ? life.y * 3.15 : 0.0);
    float speed = (life.y - 0.502) * 12.6 * mix(0.67, 1.33, fract(life.w * 7.0)) * sign(fract(life.w * 31.0) - 0.5);
    bool spins = life.y > 0.5;  // about the upright axis; else it bows
    float angle = spins ? mod(moment * speed, 6.2832) : bow;
    float s = sin(angle), c = cos(angle);
    point = spins ? vec3(point.x * c + point.z * s, point.y, point.z * c - point.x * s)
                  : vec3(point.x, point.y * c - point.z * s, point.z * c + point.y * s);
    point.y *= 1.0 + sin(moment * 2.4) * life.z * 0.2;

    vec4 p = vec4(point, 1.0);
    vec3 world = vec3(dot(row0, p), dot(row1, p), dot(row2, p));
#ifdef GROUND
    float lean = max(world.y - 0.3, 0.0) * 0.6;  // wheat and grass, no roads
#else
    float lean = point.y * life.x * 0.26;
#endif
    // Gusts run over the land.
    float gust = skyLight.w * 1.6 - dot(vec2(row0.w, row2.w) + point.xz, vec2(0.09, 0.05));
    world.xz += vec2(0.8, 0.5) * lean * (sin(gust) + sin(gust * 2.7 + life.w * 6.0) * 0.35);
    return world;
}
#endif
)";

// What lies beyond the place is as pale as if it were far away.
inline constexpr std::string_view surrounding = R"(
float Surrounding(vec2 place) {
    vec2 beyond = abs(place) - surroundings.xy;
    return clamp(max(beyond.x, beyond.y) / SURROUNDINGS_BEGIN, 0.0, 1.0) * surroundings.z;
}
)";

// Computes both colours for modelFragment to choose from. `stretch` holds the squared scale of
// each axis: dividing by it before the rows apply the scale once more keeps normals upright on
// stretched things, so at scale 2 that part of a normal is halved. `pit` must not be 0. At its
// full depth, ambient light is down to exp(-1.6), about 0.2, and sunlight to its square, 0.04. Fog
// is mixed in before Developed, while light still adds up, and alpha is multiplied in after it.
// The lower bound on `gl_Position.w` keeps FallOff finite for vertices beside or behind the eye.
inline constexpr std::string_view modelVertex = R"(
out vec4 inShade;
out vec3 inSun;
out vec3 shadowPlace;
#ifdef GROUND
out vec2 place;
out vec3 grainKind;
#endif
void main() {
    ReadVertex();
    vec3 world = Placed(position);
    vec3 stretch = row0.xyz * row0.xyz + row1.xyz * row1.xyz + row2.xyz * row2.xyz;
    vec3 n = normal / stretch;
    n = normalize(vec3(dot(row0.xyz, n), dot(row1.xyz, n), dot(row2.xyz, n)));

    vec3 paint = color.rgb * tint.rgb;
#ifndef GROUND
    paint = mix(paint, vec3(dot(paint, vec3(0.3, 0.59, 0.11))), surface.y);
#endif
    paint *= paint;
#ifdef GROUND
    float shining = surface.x;
#else
    float lamp = (1.0 - color.a) * surroundings.w;
    paint = mix(paint, vec3(1.0, 0.6, 0.16), lamp);
    float shining = max(surface.x, lamp);
#endif
    float sun = max(dot(n, toSun.xyz), 0.0);
    vec3 toEye = normalize(eye.xyz - world);
    vec3 halfway = normalize(toSun.xyz + toEye);
    float shine = max(dot(n, halfway), 0.0);
    shine *= shine;
    shine *= shine;
    shine *= shine;
    shine *= shine * shine * 0.35;  // to the power of 24
    vec3 ambient = paint * mix(groundLight.rgb, skyLight.rgb, n.y * 0.5 + 0.5);
#ifndef GROUND
    float edge = 1.0 - clamp(dot(n, toEye), 0.0, 1.0);  // round things catch the sky at their edges
    ambient += (paint + 0.12) * skyLight.rgb * (edge * edge * edge * 0.55);
#endif
    vec3 direct = (paint + shine) * sunLight.rgb * sun;

#ifndef GROUND
    float left = exp(min(world.y, 0.0) / pit * 1.6);  // falling into a pit: the light stays behind
    ambient *= left;
    direct *= left * left;
#endif
    ambient = mix(ambient, paint * 1.6, shining);
    direct *= 1.0 - shining;

    shadowPlace = (toShadow * vec4(world + n * grade.z, 1.0)).xyz;
    gl_Position = viewProjection * vec4(world, 1.0);
#ifdef GROUND
    place = world.xz;
    // Grass is green, water blue, and all else has grit.
    float grass = clamp((color.g - max(color.r, color.b)) * 9.0, 0.0, 1.0);
    float water = clamp((color.b - color.r) * 5.0 - 1.0, 0.0, 1.0);
    grainKind = vec3(grass * (1.0 - water), (1.0 - grass) * (1.0 - water), water) * vec3(0.12, 0.064, 0.12) * groundLight.w;
    // Broad patches, a little lighter or darker: no narrower than the ground's triangles can show.
    float patches = sin(place.x * 0.061 + sin(place.y * 0.043) * 1.7) + sin(place.y * 0.057 + sin(place.x * 0.037) * 2.0);
    ambient *= 1.0 + patches * 0.035 * groundLight.w;
    direct *= 1.0 + patches * 0.035 * groundLight.w;
#endif
    float inFog = clamp((gl_Position.w - fog.x) * fog.y, 0.0, 1.0) * fog.z;
    inFog = max(inFog, Surrounding(world.xz));
    float alpha = tint.a;
    inShade = vec4(Developed(mix(ambient + direct * (1.0 - toSun.w), horizon.rgb, inFog)) * alpha, alpha);
    inSun = Developed(mix(ambient + direct, horizon.rgb, inFog)) * alpha;
    float strength = FallOff(clamp(gl_Position.xy / max(gl_Position.w, 0.01) * 0.5, -1.0, 1.0));
    inShade.rgb *= strength;
    inSun *= strength;
}
)";

// The choice between sun and shade is made for each fragment, so a shadow's edge can cross a large
// triangle although the light is known only at its corners. Both colours arrive developed and
// multiplied by alpha, and must not be treated so again. GRAIN needs GROUND as well, which
// declares what it reads. The red channel of the grain serves grass, green grit and blue water;
// 0.5 leaves the ground as it is. On pure grass with `groundLight.w` at 1, a red of 1 brightens by
// 0.5 * 0.12, or 6 percent. One tile of the texture spans 22 units.
inline constexpr std::string_view modelFragment = R"(
in vec4 inShade;
in vec3 inSun;
in vec3 shadowPlace;
#ifdef GROUND
in vec2 place;
in vec3 grainKind;
uniform sampler2D grain;
#endif
out vec4 result;
void main() {
    result = vec4(mix(inShade.rgb, inSun, Sunlit(shadowPlace)), inShade.a);
#ifdef GRAIN
    result.rgb *= 1.0 + dot(texture(grain, place / 22.0).rgb - 0.5, grainKind);
#endif
}
)";

// While shadows are drawn, `viewProjection` is the light's: DrawView has shadows.Draw call Use
// with its own projections, and afterwards puts the camera's back. Placed is the function that
// modelVertex calls, too, so a shadow sways, spins and bows with its thing, provided that both
// shaders are built with the same defines and drawn at the same moment of the wind. A movement
// added to only one of them would part the two.
inline constexpr std::string_view shadowVertex = R"(
void main() {
    ReadVertex();
    gl_Position = viewProjection * vec4(Placed(position), 1.0);
}
)";
// Only depth is wanted, and the fixed stages write that by themselves as long as main leaves
// gl_FragDepth alone.
inline constexpr std::string_view shadowFragment = "void main() {}";

// Shadows of small things: soft spots on the ground, stretched away from the sun. All of them are one call.
inline constexpr std::string_view spotVertex = R"(
layout(location = 0) in vec4 spot;  // middle, half length, half width
out vec2 inside;
out vec3 shadowPlace;
flat out float strength;
void main() {
    strength = toSun.w * (1.0 - Surrounding(spot.xy));
    inside = vec2(gl_VertexID & 1, gl_VertexID >> 1) * 2.0 - 1.0;
    vec2 along = -normalize(toSun.xz);
    vec2 place = spot.xy + along * inside.x * spot.z + vec2(-along.y, along.x) * inside.y * spot.w;
    shadowPlace = (toShadow * vec4(place.x, grade.z, place.y, 1.0)).xyz;
    gl_Position = viewProjection * vec4(place.x, 0.05, place.y, 1.0);
}
)";
// The result is a factor for the ground's colour rather than a colour: white, where `amount` is 0,
// changes nothing when multiplied. `shade` is the light of the sky alone divided by that of sky
// and sun on level ground, rooted because the picture's colours are rooted, too. With a sky of 1
// and a sun of 3 from straight above, it is the root of 1/4, or 0.5. Where the shadow map has
// already darkened the ground, Sunlit takes the spot back, so that shadows don't add up. The spot
// is full up to 0.35 of its half sizes and gone at 1, before the corners of its rectangle.
inline constexpr std::string_view spotFragment = R"(
in vec2 inside;
in vec3 shadowPlace;
flat in float strength;
out vec4 result;
void main() {
    float amount = (1.0 - smoothstep(0.35, 1.0, length(inside))) * mix(1.0, Sunlit(shadowPlace), toSun.w) * strength;
    vec3 shade = sqrt(skyLight.rgb / (skyLight.rgb + sunLight.rgb * toSun.y));
    result = vec4(mix(vec3(1.0), shade, amount), 1.0);
}
)";

// Behind everything: a large triangle strip at the far end.
inline constexpr std::string_view skyVertex = R"(
out float height;
void main() {
    vec2 corner = vec2(gl_VertexID & 1, gl_VertexID >> 1);
    height = corner.y;
    gl_Position = vec4(corner * 2.0 - 1.0, 1.0, 1.0);
}
)";
// `height` runs from 0 at the picture's lower edge to 1 at its upper one, and `above` is the angle
// over the horizon in radians. HorizonPlace gives (0.25, 1) for a camera that spans 1 radian and
// looks up by 0.25: the upper edge is then 0.75 above the horizon, past the 0.6 where the colour
// of the top is reached. Below the horizon smoothstep stays at 0, so the horizon's colour goes on
// downwards. DrawWorld sets the uniform before each strip, as it changes with the camera's tilt.
inline constexpr std::string_view skyFragment = R"(
in float height;
uniform vec2 horizonPlace;  // its height in the picture, and how much sky the picture spans, in radians
out vec4 result;
void main() {
    float above = (height - horizonPlace.x) * horizonPlace.y;
    result = vec4(Develop(mix(horizon.rgb, skyTop.rgb, smoothstep(0.0, 0.6, above))), 1.0);
}
)";

// The disc of an opening, in front of all: it keeps the ground out, so that no fragment of it has to ask where it is.
inline constexpr std::string_view coverVertex = R"(
layout(location = 0) in vec2 corner;
layout(location = 1) in vec4 opening;
void main() {
    gl_Position = viewProjection * vec4(opening.x + corner.x * opening.z, 0.0, opening.y + corner.y * opening.z, 1.0);
    gl_Position.z = -0.9999 * gl_Position.w;
}
)";

// Walls and bottom of the pits. Only the disc of the opening is drawn: each fragment follows its line of sight down to the
// wall, so nothing is drawn that the ground would hide. Later ones lie on top of earlier ones.
inline constexpr std::string_view pitVertex = R"(
layout(location = 0) in vec2 corner;   // of the disc, with radius 1
layout(location = 1) in vec4 opening;  // x, z, radius, depth
layout(location = 2) in vec4 wallColor;
layout(location = 3) in vec4 bottomColor;
out vec2 entry;
out vec2 way;  // of the sight, for each unit that the eye is above the ground
flat out vec4 own;
flat out vec3 wall;
flat out vec3 bottom;
void main() {
    own = opening;
    wall = wallColor.rgb * wallColor.rgb;
    bottom = bottomColor.rgb * bottomColor.rgb;
    entry = corner;
    vec2 place = opening.xy + corner * opening.z;
    way = (place - eye.xz) / opening.z;
    gl_Position = viewProjection * vec4(place.x, 0.0, place.y, 1.0);
}
)";
// `far` solves length(entry + way * far) = 1, where the sight meets the wall, and is cut off where
// it meets the bottom first. With entry (0, 0), way (2, 0) and the eye 10 above the ground, the
// wall is met at 0.5, or 5 below; a pit only 3 deep stops it at 0.3, with `side` at 0.6. The least
// steepness avoids a division by zero when looking straight down. The eye and the sun have to be
// above the ground, as both heights are divided by. `bottom` is added at every depth, but wall
// light fades to exp(-4.2), about 0.015, at the lowest point.
inline constexpr std::string_view pitFragment = R"(
in vec2 entry;
in vec2 way;
flat in vec4 own;
flat in vec3 wall;
flat in vec3 bottom;
out vec4 result;
void main() {
    float steepness = max(dot(way, way), 0.0001);
    float inwards = dot(entry, way);
    float far = (sqrt(max(inwards * inwards - steepness * (dot(entry, entry) - 1.0), 0.0)) - inwards) / steepness;
    far = min(far, own.w / eye.y);
    vec2 side = entry + way * far;  // from the pit's middle, in radii
    float below = far * eye.y;
    // What has fallen beyond the wall is hidden by it.
    vec4 seen = viewProjection * vec4(own.x + side.x * own.z, -below, own.y + side.y * own.z, 1.0);
    gl_FragDepth = seen.z / seen.w * 0.5 + 0.5;

    float depth = below / own.w;
    // The sun reaches the wall as far as its rays pass through the opening.
    float sunlit = 1.0 - smoothstep(0.86, 1.0, length(side + toSun.xz * (below / (toSun.y * own.z))));
    float facing = max(-dot(side, normalize(toSun.xz)), 0.0);
    float above = exp(-depth * 4.2);
    // Layers of earth, ever thinner to the eye: they tell how deep it goes, and move against each other as the hole does.
    float layer = fract(depth * 9.0);
    above *= 1.0 - 0.34 * smoothstep(0.0, 0.12, layer) * (1.0 - smoothstep(0.12, 1.0, layer)) * smoothstep(0.02, 0.08, depth);
    vec3 light = bottom + wall * (skyLight.rgb * above * 1.1 + sunLight.rgb * sunlit * facing * above * 0.9);
    result = vec4(Develop(light), 1.0);
}
)";

// The first and the end of those openings that may reach into a circle, so that its fragments needn't ask all.
inline constexpr std::string_view openingsNear = R"(
ivec2 OpeningsNear(vec2 middle, float radius, int first) {
    ivec2 near = ivec2(0);
    for (int i = first; i < counts.x; ++i) {
        if (distance(middle, openings[i].xy) < radius + openings[i].z) near = ivec2(near.y == 0 ? i : near.x, i + 1);
    }
    return near;
}
)";

// A flat ring around each opening, shaded as if it were a rounded one. Its corners are few, its fragments know the circle.
inline constexpr std::string_view rimVertex = R"(
layout(location = 0) in vec2 direction;
layout(location = 1) in float side;      // 0: inner edge, 1: outer edge
layout(location = 2) in vec4 opening;
layout(location = 3) in vec4 rimColor;    // w: how strongly it shines through what covers it
layout(location = 4) in vec4 lipColor;   // w: width in radii
layout(location = 5) in float place;     // among all openings
out vec2 outwards;  // from the middle, in radii
out vec2 at;
flat out float width;
flat out vec3 rim;
flat out vec3 lip;
flat out vec3 gleam;  // where it shines most
flat out ivec2 above;
flat out float strength;
void main() {
#ifdef COVERED
    strength = rimColor.w;
#else
    strength = 1.0;
#endif
    rim = rimColor.rgb * rimColor.rgb;
    lip = lipColor.rgb * lipColor.rgb;
    width = max(lipColor.w, 0.001);
    above = OpeningsNear(opening.xy, opening.z * (1.0 + 2.3 * width), int(place + 0.5) + 1);
    outwards = direction * (side > 0.5 ? (1.0 + 2.2 * width) * OUTER_CORNER : 1.0 - 0.7 * width);
    at = opening.xy + outwards * opening.z;
    gleam = normalize(toSun.xyz + vec3(0.0, 0.8, -0.6));
    gl_Position = viewProjection * vec4(at.x, min(0.06, 0.016 * opening.z), at.y, 1.0);
}
)";
// `across` is 0 at the opening's edge, 1 at the ring's outer edge and 2.2 where its soft
// surroundings end. The cut at -0.6 lies just inside the mesh, which begins at -0.7, so fwidth can
// smooth it. Openings from `above.x` up to `above.y` come later and lie on top, so the ring
// vanishes inside them. The normal leans inwards at 0, points up at 0.5 and leans outwards at 1,
// which makes the flat ring look round. Beyond the ring, colour is 0 but alpha starts at 0.38:
// colour is premultiplied, so this darkens the ground; at 1.6 about 0.095 is left.
inline constexpr std::string_view rimFragment = R"(
in vec2 outwards;
in vec2 at;
flat in float width;
flat in vec3 rim;
flat in vec3 lip;
flat in vec3 gleam;
flat in ivec2 above;
flat in float strength;
out vec4 result;
void main() {
    float from = length(outwards);
    float across = (from - 1.0) / width;  // in widths of the ring, from the opening's edge
    float soft = fwidth(across);
    float cover = clamp((across + 0.6) / soft + 0.5, 0.0, 1.0);
    for (int i = above.x; i < above.y; ++i) {
        vec2 away = at - openings[i].xy;
        if (dot(away, away) < openings[i].z * openings[i].z) cover = 0.0;
    }
#ifndef COVERED
    if (cover == 0.0) discard;  // it would hide what falls there
#endif
    vec3 n = normalize(vec3(outwards.x, 0.0, outwards.y) / from * (across * 2.0 - 1.0) * 0.9 + vec3(0.0, 1.0, 0.0));
    vec3 light = rim * (skyLight.rgb * 0.8 + sunLight.rgb * max(dot(n, toSun.xyz), 0.0));
    light += pow(max(dot(n, gleam), 0.0), 40.0) * sunLight.rgb * 0.5;
    light = mix(lip * (skyLight.rgb + 0.3), light, smoothstep(-soft, soft, across));
    float ring = 1.0 - smoothstep(1.0 - soft, 1.0 + soft, across);
    float around = clamp((2.2 - across) / 1.2, 0.0, 1.0);
    float alpha = max(ring, around * around * 0.38);
    result = vec4(Develop(light * ring) * ring, alpha) * (strength * cover);
}
)";

}
