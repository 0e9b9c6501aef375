using static QUEST_TARGET;

namespace Server;

// Which deed advances which step.
internal sealed partial class Quests
{
    /// <summary>The modes of play report these for missions and achievements, and quests count them too.</summary>
    private static readonly Dictionary<CONTENTS_ACTION, QUEST_TARGET> TargetOfAction = new()
    {
        [CONTENTS_ACTION.KILL_ENEMY] = KILL_PLAYER,
        [CONTENTS_ACTION.INFILTRATION_PLAY] = START_INFILTRATE,
        [CONTENTS_ACTION.WEEKDAY_DUNGEON_PLAY] = START_DAYOFWEEK,
        [CONTENTS_ACTION.WEEKDAY_DUNGEON_CLEAR] = CLEAR_DAYOFWEEK,
        [CONTENTS_ACTION.ARENA_PVP_RANKED_PLAY] = START_ARENA_PVP,
        [CONTENTS_ACTION.ARENA_PVP_WIN] = CLEAR_ARENA_PVP,
        [CONTENTS_ACTION.ENTER_ELITE_DUNGEON] = START_ELITE_DUNGEON,
        [CONTENTS_ACTION.ARENA_COLOSSEUM_WIN] = CLEAR_ARENA_COLOSSEUM,
        [CONTENTS_ACTION.TOWER_SINGLE_DUNGEON_CLEAR] = CLEAR_TOWER,
    };

    /// <summary>Advances the character's current steps of a type, those that the deed fits.</summary>
    public void Count(Character character, QUEST_TARGET type, Func<QuestRawData, bool> fits, long amount = 1) =>
        Count(character, step => step.TargetType == type && fits(step) ? amount : 0);

    /// <summary>A step without targets takes any.</summary>
    private static bool Names(QuestRawData step, int subject) => step.Targets is [] or [0] || step.Targets.Contains(subject);

    private void RegisterCounting()
    {
        When<Deed>(deed => Count(deed.Character, step => Worth(deed, step)));
        When<Acted>(acted =>
        {
            if (TargetOfAction.TryGetValue(acted.Action, out var type))
                Count(acted.Character, type, step => Names(step, acted.Subject), acted.Amount);
        });
        When<RegionEntered>(entered => CheckStanding(entered.Actor.Character));
        When<HostEntered>(entered => CheckStanding(entered.Actor.Character));
        When<Deed>(deed =>
        {
            if (deed.Kind == DeedKind.ReachedLevel)
                CheckStanding(deed.Character);
        });
    }

    private void Count(Character character, Func<QuestRawData, long> worth)
    {
        // One deed does not also count for the step that follows the one that it completes.
        foreach (var step in CurrentSteps(character).ToList())
        {
            if (Find(character, step.QuestIndex) is { } held && worth(step) is > 0 and var amount)
                Advance(character, held, amount);
        }
    }

    private long Worth(Deed deed, QuestRawData step) => (deed.Kind, step.TargetType) switch
    {
        (DeedKind.Killed, DAMAGE_MOB) when Names(step, deed.Subject) && World.PlayerOf(deed.Character)?.Actor is { } actor =>
            deed.Victim?.Threat.GetValueOrDefault(actor) ?? 0,
        _ => Fits(deed, step) ? deed.Count : 0,
    };

    private bool Fits(Deed deed, QuestRawData step) => (deed.Kind, step.TargetType) switch
    {
        (DeedKind.Killed, KILL or KILL_BOSS) or (DeedKind.GotItem, GET_ITEM) or (DeedKind.Gathered, GET_HARVEST) or (DeedKind.UsedItem or DeedKind.Interacted, USE)
            or (DeedKind.ClearedDungeon, CLEAR_DUNGEON or CLEAR_ELITE_DUNGEON) => Names(step, deed.Subject),
        (DeedKind.Killed, KILL_ZONE) => deed.Victim?.Zone is { } zone && IsZoneOf(step, zone.Host, zone.Row.ID),
        (DeedKind.Killed, KILL_AREA) => deed.Victim?.Zone is { } zone && IsAreaOf(step, zone.Host, zone.Row.AreaID),
        (DeedKind.Killed, KILL_MAP or KILL_MAP_FOR_CLIENT) => deed.Victim?.Host.Map.SceneID is { } map && (step.Targets.Contains(map) || MapOf(step) == map),
        (DeedKind.Earned, GET_COIN) => deed.Subject == (int)CurrencyType.Gold,
        (DeedKind.Earned, GET_ARENA_COIN) => deed.Subject == (int)CurrencyType.ArenaCoin,
        (DeedKind.GainedExperience, GET_EXP) => true,
        _ => false,
    };

    private int MapOf(QuestRawData step) => step.RefMapIndex != 0 ? step.RefMapIndex : Tables.Find<QuestGroupData>(step.RefQuestGroupIndex)!.RefMapIndex;

    /// <summary>Targets name places by their keys; the zone and area columns by their ids on the step's map.</summary>
    private bool IsZoneOf(QuestRawData step, MapHost host, int id) => step.Targets.Contains(host.IndexOf(id)) || MapOf(step) == host.Map.SceneID && step.Zones.Contains(id);

    private bool IsAreaOf(QuestRawData step, MapHost host, int id) => step.Targets.Contains(host.IndexOf(id)) || MapOf(step) == host.Map.SceneID && step.Areas.Contains(id);

    /// <summary>Some steps ask for a state and not for a deed: they are done as soon as it holds, also when it did before they began.</summary>
    private void CheckStanding(Character character) => Count(character, step => Holds(character, step) ? int.MaxValue : 0);

    private bool Holds(Character character, QuestRawData step) => (step.TargetType, World.PlayerOf(character)?.Actor) switch
    {
        (GET_LEVEL, _) => character.Level >= step.Targets.FirstOrDefault(),
        (CLEAR_QUESTGROUP, _) => step.Targets.Exists(group => HasCompleted(character, group)),
        (MOVE_MAP, { } actor) => step.Targets.Contains(actor.Host.Map.SceneID),
        (MOVE_ZONE, { } actor) => actor.Zones.Any(id => Areas.IsInZone(actor, id) && (step.Targets is [] ? IsZoneOf(step, actor.Host, id) : step.Targets.Contains(actor.Host.IndexOf(id)))),
        (MOVE_AREA, { } actor) => IsAreaOf(step, actor.Host, actor.AreaIndex - actor.Host.IndexOf(0)) && Areas.IsIn(actor, actor.AreaIndex),
        _ => false,
    };
}
