/*
 * Builds the stones of streets, roads and squares in one Shape, which Save cuts into pieces for
 * the model of the surroundings. Paving begins that shape with whole streets or with scattered
 * slabs, then appends the rings of each square. Streets and squares both end in Lay, which sets
 * each corner on the ground and tints the stone. Save passes in the Random that has served the
 * plants and will serve the shores, so the number of draws made here decides what is planted
 * there.
 */
namespace Modeller;

public sealed partial class Land
{
    private const float StreetHalfWidth = 2.7f, Flagstone = 0.9f, Joint = 0.04f;

    /// <summary>Paved in rings; outside a town many of their stones are gone.</summary>
    public Spot[] Squares { get; init; } = [];

    /// <summary>Its roads are paved streets.</summary>
    public bool IsTown { get; init; }

    private Shape Paving(Random chance)
    {
        var stones = IsTown ? Streets() : LooseSlabs(chance);
        foreach (var square in Squares)
            PaveSquare(stones, square);
        return stones;
    }

    /// <summary>Flat stones here and there in the roads.</summary>
    private Shape LooseSlabs(Random chance)
    {
        var stones = new Shape();
        for (var i = 0; i < 4000 * Reach.X / Edge; i++)
        {
            // All four draws come before the tests, so a refused place uses up as much chance as a
            // good one. A Reach of 54 gives 4000 tries, up to 52 metres from the middle on either
            // axis.
            var place = new Vector2(chance.NextSingle() - 0.5f, chance.NextSingle() - 0.5f) * (Reach * 2 - new Vector2(4));
            var (size, turn) = (0.7f + chance.NextSingle() * 0.6f, chance.NextSingle() * 360);
            if (RoadAt(place) < 1.7f && Beyond(place) < 46 && ShoreAt(place) > Bank + 2 && Squares.All(square => square.DistanceTo(place) > 0))
                stones.Add(Props.Slab(look, i).Scale(size).Turn(0, turn, 0).Move(OnGround(place)));
        }
        return stones;
    }

    private Shape Streets()
    {
        var stones = new Shape();
        var paved = new List<(Vector2 From, Vector2 To)>();
        foreach (var (street, road) in Roads.Index())
        {
            // Stones overlap where streets meet or turn, and in the same plane they would flicker.
            for (var i = 1; i < road.Length; i++)
            {
                // Street 0 lies at 0.044 and 0.05 by turns, street 1 at 0.032 and 0.038, all below
                // the 0.06 of squares.
                PaveStreet(stones, road[i - 1], road[i], 0.05f - (street * 2 + i % 2) * 0.006f, paved);
                // Only added once laid, or the stretch would count as covering its own stones.
                paved.Add((road[i - 1], road[i]));
            }
        }
        return stones;
    }

    private void PaveSquare(Shape stones, Spot square)
    {
        var rings = (int)MathF.Round(square.Radius / Flagstone);
        for (var ring = 0; ring < rings; ring++)
        {
            // Four more stones in each ring keep their length nearly even: about 1.35 metres at
            // the outer edge of ring 0, 1.41 in ring 9.
            var (inner, outer, count) = (ring * Flagstone + Joint, (ring + 1) * Flagstone - Joint, 4 * (ring + 1));
            // The outermost ring is a band, and so is each sixth one inward: of 10 rings, 9 and 3.
            var isBand = (rings - ring) % 6 == 1;
            for (var i = 0; i < count; i++)
            {
                // The ring's number, added as radians, staggers the joints; the last term turns a
                // gap of 0.08 metres into an angle.
                var (from, to) = (i * MathF.Tau / count + ring, (i + 1) * MathF.Tau / count + ring - Joint * 2 / outer);
                var corner = At(outer, from);
                // The bar rises from -0.62 in the middle to -0.08 in the last of 10 rings, so a
                // ruin loses more stones towards its rim.
                if (IsTown || Noise.At(corner.X / 2.2f, corner.Y / 2.2f, seed + 90) > (float)ring / rings * 0.6f - 0.62f)
                    Lay(stones, 0.06f, isBand ? look.Cloth : look.StoneTop, At(inner, from), At(outer, from), At(outer, to), At(inner, to));
            }
        }

        Vector2 At(float radius, float angle) => square.Middle + new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * radius;
    }

    /// <param name="paved">The stretches that have their stones already.</param>
    private void PaveStreet(Shape stones, Vector2 from, Vector2 to, float lift, List<(Vector2 From, Vector2 To)> paved)
    {
        const float Length = 1.3f;
        // The two points must differ, as a vector of length 0 normalizes to NaN.
        var along = Vector2.Normalize(to - from);
        var across = new Vector2(-along.Y, along.X);
        var lanes = (int)MathF.Round(StreetHalfWidth * 2 / Flagstone);
        for (var lane = 0; lane < lanes; lane++)
        {
            // Even lanes start at -0.65 and odd ones at 0, which staggers the joints and carries
            // stones past the ends to fill bends.
            for (var step = lane % 2 * Length / 2 - Length / 2; step < Vector2.Distance(from, to) + Length / 2; step += Length)
            {
                var middle = from + along * step + across * ((lane + 0.5f) * Flagstone - StreetHalfWidth);
                if (Beyond(middle) > 50 || ShoreAt(middle) < Bank || Squares.Any(square => square.DistanceTo(middle) < -0.7f))
                    continue;

                var (ahead, aside) = (along * (Length / 2 - Joint), across * (Flagstone / 2 - Joint));
                var color = lane == 0 || lane == lanes - 1 ? look.Stone : look.StoneTop;
                if (!paved.Exists(other => Covers(other.From, other.To, middle)))
                    Lay(stones, lift, color, middle - ahead - aside, middle + ahead - aside, middle + ahead + aside, middle - ahead + aside);
            }
        }

        // Outer lanes have their middles 2.25 metres from the line, within the 2.4 allowed. The
        // dot products leave out what lies past either end, where distance alone would add a round
        // cap.
        static bool Covers(Vector2 from, Vector2 to, Vector2 place) =>
            DistanceToLine(place, from, to) < StreetHalfWidth - 0.3f && Vector2.Dot(place - from, to - from) > 0 && Vector2.Dot(place - to, from - to) > 0;
    }

    private void Lay(Shape stones, float lift, Color color, params Vector2[] corners)
    {
        // Hashing the first corner in tenths of a metre gives a stone the same shade on each run,
        // without drawing from chance.
        var chance = Noise.Hash((int)(corners[0].X * 10), (int)(corners[0].Y * 10), 0, seed);
        color = Props.Darker(Color.Mix(color, look.StoneTop, 0.35f), 0.86f + chance * 0.18f);
        var laid = Array.ConvertAll(corners, corner => new Corner(OnGround(corner) + new Vector3(0, lift, 0), color));
        stones.Quad(laid[0], laid[1], laid[2], laid[3]);
    }
}
