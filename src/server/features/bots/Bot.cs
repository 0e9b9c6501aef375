using StatusTypes = StatusData.StatusTypes;

namespace Server;

/// <summary>A fighter without a player. It thinks in the client of its owner; without one it only walks where it is sent.</summary>
internal sealed class Bot : Actor
{
    private readonly float pvpDamageRate;

    public Bot(MapHost host, uint id, BotData row) : base(host, id)
    {
        Row = row;
        BaseStatus = host.World.Get<Stats>().Of(row);
        Health = MaxHealth;
        Skills =
        [
            .. Server.Skills.FirstLevels(
                row.SkillAttack01, row.SkillAttack02, row.SkillAttack03, row.SkillAttack04, row.Skill01, row.Skill02, row.Skill03, row.Skill04, row.Skill05,
                row.Skill06, row.Skill07, row.Skill08, row.Skill09, row.Skill10, row.SkillSpecial01, row.SkillSpecial02),
        ];
        pvpDamageRate = row.AppearanceType == BotData.AppearanceTypes.Character
            ? host.World.Tables.Find<CharacterDataRecord>(row.AppearanceCharacterIndex)!.PVPDamageRate
            : 1;
    }

    public BotData Row { get; }
    public override E_REALM Realm => (E_REALM)Row.Realm;

    public PlayerActor? Owner { get; set; }
    public override PlayerActor? Controller => Owner;

    /// <summary>The player whose companion it is: it leaves with him, and its kills are his.</summary>
    public PlayerActor? Master { get; set; }

    public override Combatant AsCombatant() => AsCombatant(LivingObjectTypes.Bot) with
    {
        TotalAttack = (int)BaseStatus.statArr[(int)StatusTypes.Attack - 1],
        TotalDefence = (int)BaseStatus.statArr[(int)StatusTypes.Defence - 1],
        PVPDamageRate = pvpDamageRate,
    };

    public override ActorInfo Describe() =>
        Describe(ActorInfo.Type.BOT, new BotActorInfo { botIndex = Row.Index, ownerUser = Owner?.Character.Number ?? 0, ownerActorId = Owner?.Id ?? 0 });
}
