/*
 * Counts purchases towards mileage tracks and decides which of two products, the normal one or its
 * tier product, may be bought at the moment. Check answers that when an order is tested, and
 * Advance moves the track once the order is paid. Changes go through Set, which stores the value
 * and tells the client, while SendAll sends the whole state when a player enters the game.
 */
namespace Server;

/// <summary>A character's mileage on each track, or <see cref="MileageInformation.ProgressDone"/>.</summary>
internal sealed class MileageTracks : Dictionary<int, long>;

/// <summary>Purchases fill a track. When it is full, its tier product is sold in their place, once, and the track starts again.</summary>
internal sealed class Mileages : Feature
{
    /// <summary>
    /// Stands in the dictionary in place of a number once the goal is reached, so test for it
    /// before adding to a track.
    /// </summary>
    private const long Done = MileageInformation.ProgressDone;

    protected override void Register()
    {
        When<Buying>(Check);
        When<Bought>(Advance);
        WhenInGame(SendAll);
        Cheat(E_CHEAT_TYPE.MILEAGE_SET_COUNT, SetByCheat);
    }

    private static void SendAll(Player player)
    {
        // A lookup gives an empty sequence for a missing key, so a character without finished
        // tracks needs no special case.
        var tracks = player.Character.State<MileageTracks>().ToLookup(track => track.Value == Done);
        player.Send(new SC_MileageInit
        {
            doneIndex = [.. tracks[true].Select(track => track.Key)],
            progress = [.. tracks[false].Select(track => new MileageProgress { progressIndex = track.Key, progressValue = track.Value })],
        });
    }

    private long GoalOf(int track) => Tables.Find<MileageData>(track)?.GoalCount ?? 0;

    /// <summary>
    /// Only a row with both a track and a tier product can give way. A track that was never started
    /// counts as 0.
    /// </summary>
    private bool GivesWay(Character buyer, ShopDisplayData row) => row is { MileageIndex: > 0, ToggleMileageProduct: not 0 } && MileageInformation.IsTierDue(
        buyer.State<MileageTracks>().GetValueOrDefault(row.MileageIndex), Tables.Find<ShopProductData>(row.ProductIndex)!.Mileage, GoalOf(row.MileageIndex));

    /// <summary>
    /// A tier product is on offer when some row that names it gives way; another product is on
    /// offer while its own row does not. The display row must exist, which the shop checks before
    /// it raises Buying.
    /// </summary>
    private void Check(Buying buying)
    {
        var (buyer, product) = (buying.Player.Character, buying.Product);
        var isOnOffer = product.CondMileageIndex > 0
            ? Tables.Rows<ShopDisplayData>().Any(row => row.ToggleMileageProduct == product.ProductIndex && GivesWay(buyer, row))
            : !GivesWay(buyer, Tables.Find<ShopDisplayData>(product.ProductIndex)!);
        if (!isOnOffer)
            buying.Result = E_RESULT.FAILED_NOT_EXIST;
    }

    /// <summary>
    /// A tier product sets its track back to 0. Otherwise the mileage is added once per piece: 30
    /// held and 3 pieces of 10 make 60. A finished track is left as it is.
    /// </summary>
    private void Advance(Bought bought)
    {
        var (product, tracks) = (bought.Product, bought.Player.Character.State<MileageTracks>());
        if (product.CondMileageIndex > 0)
            Set(bought.Player, product.CondMileageIndex, 0);
        else if (Tables.Find<ShopDisplayData>(product.ProductIndex)!.MileageIndex is > 0 and var track && tracks.GetValueOrDefault(track) is not Done and var held)
            Set(bought.Player, track, held + (long)product.Mileage * bought.Count);
    }

    private void Set(Player player, int track, long mileage)
    {
        // What goes beyond the goal is lost: 60 on a goal of 50 is stored as Done, not as 10 for
        // the next round.
        var isDone = mileage >= GoalOf(track);
        player.Character.State<MileageTracks>()[track] = isDone ? Done : mileage;
        player.Send(isDone ? new SC_MileageDone { doneIndex = track } : new SC_MileageProgress { progress = [new() { progressIndex = track, progressValue = mileage }] });
    }

    /// <summary>The track, and its mileage.</summary>
    private bool SetByCheat(Player player, string[] arguments)
    {
        // A goal of 0 means that there is no such track to set, and parsing as uint refuses
        // negative numbers.
        if (arguments is not [var track, var number] || GoalOf(track.ToInt32()) == 0 || !uint.TryParse(number, out var mileage))
            return false;
        Set(player, track.ToInt32(), mileage);
        return true;
    }
}
