/*
 * Answers, for the raid types that Create knows, how often the player has stood up, whether he may
 * again and what it costs. Each subclass reads its counts from its controller or manager on every
 * access, so the answers follow the current state and nothing is cached here. The base class turns
 * the counts into PaidCount, on which limits and computed prices rest.
 */
using SceneType = SceneData.SceneType;

/// <summary>The rules of a raid for standing up on the spot: some times are free, the later ones cost cash.</summary>
public abstract class ReviveContext
{
    public abstract int ReviveCount { get; }
    public abstract int MaxFreeReviveCount { get; }
    public abstract bool CanRevive { get; }
    public abstract int ReviveCost { get; }

    /// <summary>
    /// With 3 free, 5 revivals make 2 paid ones, while 2 revivals make 0 and not -1.
    /// </summary>
    protected int PaidCount => Math.Max(0, ReviveCount - MaxFreeReviveCount);

    /// <summary>Null for a scene that is no raid.</summary>
    public static ReviveContext? Create(SceneData? sceneData) => sceneData?.Type switch
    {
        SceneType.DungeonPartyRaid => new PartyRaidReviveContext(),
        SceneType.GuildDungeon => new GuildDungeonReviveContext(),
        SceneType.DimensionRaid => new DimensionRaidReviveContext(),
        _ => null,
    };

    protected static RevivalPrices Prices { get; } = new(static key => CommonConfigDataTable.instance.GetItemFromPool(key));
}

public sealed class PartyRaidReviveContext : ReviveContext
{
    public override int ReviveCount => FieldManager.instance.PartyRaidController?.ReviveInfo.ReviveCount ?? 0;
    public override int MaxFreeReviveCount => FieldManager.instance.PartyRaidController?.DataSource?.PartyRaidData?.FreeReviveCount ?? 0;
    /// <summary>
    /// The limit for this scene type is NoLimit, which is -1, so a comparison with PaidCount as in
    /// the guild dungeon would refuse every time.
    /// </summary>
    public override bool CanRevive => true;
    /// <summary>
    /// The raid price ignores tickets, hence the 0. After 2 paid revivals the next costs (2 + 1)
    /// times the unit price.
    /// </summary>
    public override int ReviveCost => Prices.GetCash(SceneType.DungeonPartyRaid, 0, PaidCount);
}

public sealed class GuildDungeonReviveContext : ReviveContext
{
    public override int ReviveCount => FieldManager.instance.GuildDungeonController?.ReviveInfo.ReviveCount ?? 0;
    public override int MaxFreeReviveCount => FieldManager.instance.GuildDungeonController?.Floor?.GuildDungeonData?.FreeReviveCount ?? 0;
    public override bool CanRevive => PaidCount < Prices.GetLimit(SceneType.GuildDungeon);
    /// <summary>
    /// The price starts at the base and grows by one increase for each paid revival: after 2 of
    /// them, base plus twice the increase.
    /// </summary>
    public override int ReviveCost => Prices.GetCash(SceneType.GuildDungeon, 0, PaidCount);
}

public sealed class DimensionRaidReviveContext : ReviveContext
{
    public override int ReviveCount => DimensionRaidManager.instance.Context.ReviveCount;
    public override int MaxFreeReviveCount => DimensionRaidManager.instance.Context.MaxFreeReviveCount;
    public override bool CanRevive => PaidCount < DimensionRaidManager.instance.Context.MaxReviveCount;
    public override int ReviveCost => DimensionRaidManager.instance.Context.ReviveCost;
}
