using System.Globalization;

namespace Server;

/// <summary>What a character takes into a fight beside its class and level. Features add to it with a filler.</summary>
internal sealed class Loadout
{
    /// <summary>The preset that is asked about; the active one when null.</summary>
    public int? Preset { get; init; }

    public List<WornItem> Worn { get; } = [];

    /// <summary>What the soul spheres add to the soul weapon and the soul armour.</summary>
    public float[] SphereRatios { get; set; } = [];

    /// <summary>Further stats, in display units.</summary>
    public List<(StatusData.StatusTypes Stat, float Amount)> Bonuses { get; } = [];

    /// <summary>The indices of the skill levels that it may use.</summary>
    public HashSet<int> Skills { get; } = [];

    /// <summary>Stats that count for the hits of one skill only.</summary>
    public Dictionary<(int Skill, StatusData.StatusTypes Stat), float> SkillBonuses { get; } = [];

    /// <summary>What the skills in the slots add to the total attack.</summary>
    public float SkillDamagePerSecond { get; set; }
}

/// <summary>Stats that a developer gave, in display units, in place of the real ones; empty for none.</summary>
internal sealed class CheatedStats
{
    public float[] Amounts { get; set; } = [];
}

/// <summary>Sums up stats by the client's own rules.</summary>
internal sealed class Stats : Feature
{
    private List<StatusData> Definitions => field ??= [.. Tables.Rows<StatusData>()];
    private StatusRules Rules => field ??= new(Definitions, [.. Tables.Rows<ItemOptionData>()])
    {
        Enchants = new() { List = [.. Tables.Rows<MagicEnchantData>()] },
        OverLevelFactors = Tables.Rows<ItemOverLevelFactorData>().ToDictionary(row => row.Index),
        SoulEnchants = Tables.Rows<SoulItemEnchantOptionData>().ToDictionary(row => (row.ItemOptionIndex, row.EnchantLevel)),
        PetLevels = World.Get<Pets>().Table,
    };
    private Dictionary<(int Class, int Level), CharacterStatusData> LevelRows =>
        field ??= Tables.Rows<CharacterStatusData>().ToDictionary(row => (row.Index, row.Level));

    protected override void Register()
    {
        When<CharacterSelected>(selected => Send(selected.Player));
        When<Reconnected>(reconnected => Send(reconnected.Player));
        Cheat(E_CHEAT_TYPE.CHARACTER_STATUS_ALL, Replace);
    }

    /// <summary>The stats as the character's own screens show them, without states.</summary>
    public void Send(Player player) => player.Send(new SC_CharacterStatus
    {
        charNo = player.Character.Number,
        presetIdx = (byte)player.Character.State<Outfit>().Active,
        statusData = Of(player.Character),
    });

    public CharacterStatusData LevelRowOf(Character character) => LevelRows[(character.Class, character.Level)];

    public StatusList Of(Character character) => Of(character, World.Fill(character, new Loadout()));

    public StatusList Of(Character character, Loadout loadout) => character.State<CheatedStats>().Amounts is { Length: > 0 } amounts
        ? Rules.ToStatusList(amounts)
        : Rules.Sum(LevelRowOf(character), loadout.Worn, loadout.Bonuses, loadout.SkillDamagePerSecond, loadout.SphereRatios);

    /// <summary>"1" and the raw amount of each stat in order; "0" brings back the real ones.</summary>
    private bool Replace(Player player, string[] arguments)
    {
        float[] amounts = [];
        if (arguments is ["1", .. var texts])
        {
            if (texts.Length != Definitions.Count || !texts.All(text => float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var amount) && float.IsFinite(amount)))
                return false;

            // As high as the table allows: beyond that neither side can count.
            amounts = [.. texts.Zip(Definitions, (text, stat) => Math.Clamp(stat.FromRough(float.Parse(text, CultureInfo.InvariantCulture)), 0, stat.Cap))];
        }
        else if (arguments is not ["0", ..])
        {
            return false;
        }

        player.Character.State<CheatedStats>().Amounts = amounts;
        Send(player);
        if (player.Actor is { } actor)
        {
            actor.Reload();
            actor.Host.Broadcast(new SC_ActorStatus { actorId = actor.Id, statusData = actor.Status });
        }
        return true;
    }

    public StatusList Of(ControllableObjectDataRecord vehicle) => Rules.ToStatusList([.. vehicle.ToStatus(Definitions).List.Select(stat => stat.Value_Total)]);

    public StatusList Of(MonsterRawDataRecord monster) => Rules.ToStatusList(monster.ToStats(Definitions));

    public StatusList Of(BotData bot) => Rules.ToStatusList([.. bot.ToStatus(Definitions).List.Select(stat => stat.Value_Total)]);
}
