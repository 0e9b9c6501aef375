/*
 * Builds the houses, towers, walls, tents and street furniture of towns and camps, each as one
 * Shape put together from simple solids. A builder takes a Look for the realm's colours, starts a
 * shape, adds parts to it and returns it, so one call gives a finished model. Gabled, Spire and
 * Door make parts for the public builders and rely on Roof, Window, Back, Darker and Chance
 * elsewhere in this class. Moves, turns and shading act on what a shape holds when they are
 * called, so a part added later escapes them.
 */
namespace Modeller;

// What towns and camps are built of, in each realm's colours.
public static partial class Props
{
    /// <summary>
    /// Not taken from a Look, so the lights of Tower and the coals of Brazier have the same colour
    /// in each realm.
    /// </summary>
    private static readonly Color Embers = Look.Hex("E07028");

    /// <summary>A timber house on a ground floor of stone, with a shop's awning.</summary>
    public static Shape Townhouse(Look look)
    {
        const float Width = 5.6f, Depth = 6.2f, Floor = 2.9f;
        // The stone starts 0.6 below the ground and is 0.6 taller to match, so its top comes out
        // at Floor, where the timber beam lies.
        var house = Shape.Block(Width, Floor + 0.6f, Depth, Color.Mix(look.Stone, look.StoneTop, 0.45f)).Move(0, -0.6f, 0).Shade(0, 2.4f, 0.7f);
        house.Add(Shape.Block(Width + 0.7f, 0.25f, Depth + 0.7f, look.Timber).Move(0, Floor, 0), Shape.Block(Width + 0.5f, 2.2f, Depth + 0.5f, look.Plaster).Move(0, Floor + 0.2f, 0));
        // Floor + 2.4 is the top of the plaster storey (0.2 + 2.2 above Floor), so the roof must
        // move with that storey's height.
        house.Add(Gabled(look, Width + 0.5f, Depth + 0.5f, Floor + 2.4f, 2.7f), Shape.Block(0.7f, 2.6f, 0.7f, look.Stone).Move(-1.5f, Floor + 3, 1.4f));
        // Each side is built as if it were the front, half a house away from the middle, and then
        // turned into place. That is why half switches between depth and width as the turn goes
        // round.
        foreach (var (turn, half) in ((float, float)[])[(0, Depth / 2), (90, Width / 2), (180, Depth / 2), (270, Width / 2)])
        {
            // The upper storey is 0.5 wider and deeper than the ground floor, hence the extra 0.25
            // outwards here. The lower window keeps to x = 1.4 because the front has its door at
            // -1.2.
            var wall = Several(2, i => Window(look).Move(i * 2.8f - 1.4f, Floor + 0.85f, -half - 0.25f))
                .Add(Several(3, i => Shape.Block(0.2f, 2.2f, 0.12f, look.Timber).Move((i - 1) * 2.9f, Floor + 0.2f, -half - 0.27f)), Window(look).Move(1.4f, 1.1f, -half));
            house.Add(wall.Turn(0, turn, 0));
        }
        house.Add(Door(look).Move(-1.2f, 0, -Depth / 2));
        // The strips are 0.5 wide and 0.5 apart, so they join into one awning from x = 0.15 to
        // 2.65. Each is tilted before it is moved; the other way round it would swing about the
        // house's origin.
        return house.Add(Several(5, i => Shape.Block(0.5f, 0.05f, 1.2f, i % 2 == 0 ? look.Cloth : look.Plaster).Turn(-24, 0, 0).Move(0.4f + i * 0.5f, 2.45f, -Depth / 2 - 0.55f)));
    }

    /// <summary>Round, under a roof like a pointed hat.</summary>
    public static Shape RoundHouse(Look look) => Shape.Loft(10, new Ring(-0.5f, 2.8f, look.Stone), new Ring(0.6f, 2.7f, look.Stone), new Ring(0.62f, 2.6f, Darker(look.Plaster, 0.85f)), new Ring(3.3f, 2.7f, look.Plaster))
        .Add(
            Spire(look, 3.6f, 4.2f).Move(0, 3, 0),
            Around(10, _ => Shape.Block(0.18f, 2.8f, 0.18f, look.Timber).Move(0, 0.5f, 2.68f).Turn(0, 18, 0)),
            Around(5, i => (i == 0 ? Door(look) : Window(look).Move(0, 1.3f, 0)).Move(0, 0, -2.6f)));

    /// <summary>
    /// Five lights on ten sides fall on every second side, each in the same spot of it. The wall's
    /// radius is about 2.27 at height 4.8, so at 2.15 the lights sit partly in the stone. The spire
    /// starts at 8.4, the height of the last ring.
    /// </summary>
    public static Shape Tower(Look look) => Shape.Loft(
        10,
        new Ring(-1, 2.9f, Darker(look.Stone, 0.7f)), new Ring(1.2f, 2.4f, look.Stone), new Ring(6.6f, 2.2f, look.Stone), new Ring(7.2f, 2.7f, look.StoneTop), new Ring(8.4f, 2.7f, look.StoneTop))
        .Add(Spire(look, 3.2f, 4.4f).Move(0, 8.4f, 0), Around(5, _ => Shape.Block(0.35f, 0.9f, 0.2f, Embers).Glow().Move(0, 4.8f, -2.15f)));

    /// <summary>Eight metres of town wall.</summary>
    public static Shape Rampart(Look look) => Shape.Block(8.1f, 5, 1.6f, look.Stone).Move(0, -1, 0).Shade(0, 4, 0.7f).Add(
        Shape.Block(8.1f, 0.3f, 2, look.StoneTop).Move(0, 3.9f, 0),
        Shape.Block(1, 3.8f, 2.6f, Color.Mix(look.Stone, look.StoneTop, 0.3f), 0.7f).Move(0, -0.5f, 0),
        Several(5, i => Shape.Block(0.9f, 0.7f, 0.5f, look.StoneTop).Move(i * 1.6f - 3.2f, 4.2f, -0.72f)));

    /// <summary>Four metres of sharpened logs.</summary>
    public static Shape Palisade(Look look) => Several(9, i =>
    {
        // The log's index is the seed, so the logs differ from one another but each palisade comes
        // out the same, and pieces can be set in a row without a seed of their own.
        var (tall, bark) = (2 + Chance(i, 0) * 0.5f, Darker(look.Timber, 0.9f + Chance(i, 1) * 0.35f));
        return Shape.Loft(5, new Ring(-0.8f, 0.25f, bark), new Ring(tall, 0.23f, bark), new Ring(tall + 0.45f, 0.02f, look.Plaster)).Move(i * 0.45f - 1.8f, 0, 0);
    }).Add(Shape.Block(4, 0.16f, 0.56f, Darker(look.Timber, 0.7f)).Move(0, 1.4f, 0));

    /// <summary>
    /// One corner is described and repeated four times: a leg that leans inwards, a brace across to
    /// the next leg, and a rail. The legs end at 6.4, just inside the cloth roof that starts at
    /// 6.3, and the rail stands on the platform's top at 4.2.
    /// </summary>
    public static Shape Watchtower(Look look) => Around(4, _ => Shape.Tube(4, look.Timber, new(1.3f, -0.6f, 1.3f, 0.2f), new(1.05f, 6.4f, 1.05f, 0.14f)).Add(
        Shape.Tube(4, look.Timber, new(1.25f, 0.4f, 1.25f, 0.09f), new(-1.1f, 3.8f, 1.1f, 0.09f)),
        Shape.Block(2.8f, 0.8f, 0.1f, Color.Mix(look.Timber, look.Plaster, 0.3f)).Move(0, 4.2f, 1.35f))).Add(
        Shape.Block(2.8f, 0.2f, 2.8f, look.Timber).Move(0, 4, 0),
        Shape.Block(3.4f, 1.4f, 3.4f, look.Cloth, 0.03f).Move(0, 6.3f, 0),
        Flag(look, 1.1f, 2).Move(0, 4.9f, -1.5f));

    /// <summary>A round tent in stripes.</summary>
    public static Shape Tent(Look look) => Around(12, i =>
    {
        var color = i % 2 == 0 ? look.Cloth : look.Plaster;
        // One panel covers 30 degrees, from side -1 to side 1, and its edges meet those of its
        // neighbours. Radius 2.2 and side 1 give x = 0.57 and z = -2.13. Side 0 serves only the
        // tip, where the radius is 0.
        Corner At(float radius, float height, int side, float light) => new(new(MathF.Sin(side * MathF.PI / 12) * radius, height, -MathF.Cos(MathF.PI / 12) * radius), Darker(color, light));
        // A brightness, not a size: the first panel is nearly black and so reads as the entrance,
        // though no hole is cut.
        var wall = i == 0 ? 0.15f : 0.8f;
        // The roof starts at radius 2.3, outside the wall's 2, and is about 1.93 high above the
        // wall's upper edge at 1.9, so the wall ends under the cloth.
        var cloth = new Shape()
            .Quad(At(2.2f, -0.4f, -1, wall * 0.8f), At(2.2f, -0.4f, 1, wall * 0.8f), At(2, 1.9f, 1, wall), At(2, 1.9f, -1, wall))
            .Quad(At(2.3f, 1.75f, -1, 0.9f), At(2.3f, 1.75f, 1, 0.9f), At(0.9f, 2.6f, 1, 1), At(0.9f, 2.6f, -1, 1))
            .Face(At(0.9f, 2.6f, -1, 1), At(0.9f, 2.6f, 1, 1), At(0, 3.6f, 0, 1));
        return cloth.Add(Back(cloth));
    }).Add(Shape.Ball(look.Trim, 0).Scale(0.14f).Move(0, 3.65f, 0));

    /// <summary>
    /// The wheel is made lying flat, set upright by the turn and only then moved and joined by the
    /// shaft, so the shaft is not turned with it. Paired comes last and doubles both.
    /// </summary>
    public static Shape Cart(Look look) => Shape.Block(1.3f, 0.55f, 2.1f, Color.Mix(look.Timber, look.Plaster, 0.2f), 1.12f).Move(0, 0.55f, 0).Add(
        Shape.Loft(10, new Ring(-0.06f, 0.55f, look.Timber), new Ring(0.06f, 0.55f, look.Timber)).Turn(0, 0, 90).Move(0.8f, 0.52f, 0.2f)
            .Add(Shape.Tube(4, look.Timber, new(0.5f, 0.65f, -1, 0.06f), new(0.45f, 0.05f, -2.3f, 0.05f))).Paired(),
        Several(3, i => Shape.Ball(Darker(look.Plaster, 0.8f + i * 0.08f)).Scale(0.45f, 0.3f, 0.38f).Move(i % 2 * 0.3f - 0.15f, 1.2f, i * 0.6f - 0.6f)));

    /// <summary>
    /// The backrest is on the +z side, so whoever sits here looks towards −z. Only the leg and its
    /// post are paired; seat and backrest span the full width.
    /// </summary>
    public static Shape Bench(Look look) => Shape.Block(1.9f, 0.1f, 0.55f, Color.Mix(look.Timber, look.Plaster, 0.25f)).Move(0, 0.42f, 0).Add(
        Shape.Block(1.9f, 0.32f, 0.07f, Color.Mix(look.Timber, look.Plaster, 0.25f)).Move(0, 0.65f, 0.28f),
        Shape.Block(0.16f, 0.55f, 0.5f, look.Stone).Move(0.75f, -0.1f, 0).Add(Shape.Block(0.1f, 0.6f, 0.08f, look.Timber).Move(0.75f, 0.4f, 0.34f)).Paired());

    /// <summary>
    /// The flames begin at 1.3, level with the bowl's rim, and are narrower than it. Glow is called
    /// on them before they join the bowl, so the stone stays unlit.
    /// </summary>
    public static Shape Brazier(Look look) => Shape.Loft(6, new Ring(-0.2f, 0.45f, look.Stone), new Ring(0.3f, 0.22f, look.Stone), new Ring(0.95f, 0.2f, look.Stone), new Ring(1.3f, 0.55f, look.Trim))
        .Add(Shape.Loft(5, new Ring(1.3f, 0.42f, Embers), new Ring(1.55f, 0.22f, Look.Hex("FFA040")), new Ring(2, 0.01f, Look.Hex("FFE080"))).Glow());

    /// <summary>
    /// Takes leaves of kinds 1 and 2, so a Look needs at least three entries in Leaves.
    /// </summary>
    public static Shape Planter(Look look) => Shape.Block(2, 0.55f, 0.8f, look.Stone, 1.06f).Move(0, -0.1f, 0).Add(
        Several(3, i => Bush(look, 1, i).Scale(0.5f).Move(i * 0.6f - 0.6f, 0.35f, 0)),
        Several(9, i => Shape.Ball(i % 2 == 0 ? look.Flower : look.Leaves[2].High, 0).Scale(0.1f).Move(i * 0.2f - 0.8f, 0.78f, (Chance(i, 0) - 0.5f) * 0.45f)));

    /// <summary>A hooded warden who leans on a sword.</summary>
    public static Shape Statue(Look look)
    {
        var stone = Color.Mix(look.StoneTop, look.Plaster, 0.4f);
        // The arms run from the shoulders to x = 0.05 at z = -0.75, so the paired hands meet above
        // the sword's crossbar.
        var figure = Shape.Loft(8, new Ring(0, 0.75f, stone), new Ring(new(0, 1.7f, 0), 0.5f, 0.4f, stone), new Ring(new(0, 2.6f, 0), 0.7f, 0.42f, stone), new Ring(2.9f, 0.2f, stone)).Add(
            Shape.Loft(6, new Ring(2.8f, 0.3f, stone), new Ring(3.2f, 0.36f, stone), new Ring(new(0, 3.7f, 0.12f), 0.04f, 0.04f, stone)),
            Shape.Block(0.3f, 0.34f, 0.1f, Darker(stone, 0.4f)).Move(0, 2.95f, -0.28f),
            Shape.Tube(5, stone, new(0.62f, 2.6f, 0, 0.24f), new(0.62f, 2, -0.3f, 0.18f), new(0.05f, 1.95f, -0.75f, 0.13f)).Paired(),
            Shape.Block(0.14f, 1.7f, 0.06f, look.Trim, 1.6f).Move(0, 0, -0.8f),
            Shape.Block(0.8f, 0.12f, 0.12f, look.Trim).Move(0, 1.7f, -0.8f));
        // Shading comes before the move because its heights count from the figure's feet. The
        // figure then rises by 1.2, the top of the plinth (1.8 - 0.6), which is added afterwards
        // and keeps its own place and colour.
        return figure.Shade(0, 3, 0.75f).Move(0, 1.2f, 0).Add(Shape.Block(2.3f, 1.8f, 2.3f, look.Stone, 0.85f).Move(0, -0.6f, 0), Emblem(look).Scale(0.4f).Move(0, 0.6f, -1.02f));
    }

    /// <summary>A roof with the walls that close its ends.</summary>
    private static Shape Gabled(Look look, float width, float depth, float eaves, float height)
    {
        Corner At(float x, float y) => new(new(x, y, -depth / 2), look.Plaster);
        // The triangle's tip stays 0.3 under the ridge and its foot goes 0.1 below the eaves,
        // which hides its edges behind roof and wall.
        var gable = new Shape().Face(At(-width / 2, eaves - 0.1f), At(0, eaves + height - 0.3f), At(width / 2, eaves - 0.1f));
        // Back gives a new shape, and the gable is added to that. Adding to the gable itself would
        // make it grow between the two turns.
        return Roof(look, width, depth, eaves, height).Add(Around(2, _ => Back(gable).Add(gable)));
    }

    /// <summary>
    /// Each row starts 0.08 lower and 0.14 wider than the end of the row beneath, so the rows
    /// overlap like shingles.
    /// </summary>
    private static Shape Spire(Look look, float radius, float height) => Several(4, row =>
    {
        var color = Color.Mix(look.Roof, look.RoofLight, row * 0.3f);
        // The power above 1 makes the outline hollow, like a hat. For radius 3.2 the steps give
        // 3.2, 2.17, 1.26, 0.49 and 0. The division must stay in floats, or steps 0 to 3 would all
        // give the full radius.
        float RadiusAt(int step) => radius * MathF.Pow(1 - step / 4f, 1.35f);
        return Shape.Loft(10, new Ring(row * height / 4 - 0.08f, RadiusAt(row) + 0.14f, Darker(color, 0.85f)), new Ring((row + 1) * height / 4, RadiusAt(row + 1) + 0.01f, color));
    }).Add(Shape.Ball(look.Trim, 0).Scale(0.2f).Move(0, height, 0));

    /// <summary>
    /// The panel's face lies 0.04 in front of the frame's, so the two don't share a plane.
    /// </summary>
    private static Shape Door(Look look) =>
        Shape.Block(1.3f, 2.2f, 0.3f, Darker(look.Timber, 0.8f)).Add(Shape.Block(1, 2, 0.1f, Color.Mix(look.Timber, look.Cloth, 0.55f)).Move(0, 0, -0.14f));
}
