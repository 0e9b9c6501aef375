using System.Diagnostics.CodeAnalysis;

namespace Server;

/// <summary>A character on a host, whether somebody plays it or not.</summary>
internal abstract class CharacterActor : Actor
{
    private CharacterDataRecord characterClass;

    protected CharacterActor(MapHost host, Character character) : base(host, (uint)character.Number)
    {
        Character = character;
        Reload();
    }

    public Character Character { get; set; }
    public override E_REALM Realm => Character.Realm;
    public override CharacterActor Fighter => this;

    /// <inheritdoc cref="Loadout.Skills"/>
    public Dictionary<int, E_SKILL_SLOT_POS> SkillPlaces { get; private set; }

    /// <summary>Other characters whom it has killed since it last died.</summary>
    public int KillsInRow { get; set; }

    /// <summary>When it last struck another character, or was struck by one.</summary>
    public DateTime LastDuel { get; set; }

    /// <summary>Takes stats and skills anew from the character, after its level, gear or skills have changed. Nobody is told.</summary>
    [MemberNotNull(nameof(characterClass), nameof(SkillPlaces))]
    public void Reload()
    {
        var loadout = Host.World.Get<Stats>().LoadoutOf(Character);
        characterClass = Host.World.Tables.Find<CharacterDataRecord>(Character.Class)!;
        BaseStatus = Host.World.Get<Stats>().Of(Character, loadout);
        (Skills, SkillPlaces, SkillBonuses) = ([.. loadout.Skills.Keys], loadout.Skills, loadout.SkillBonuses);
    }

    public override Combatant AsCombatant() => AsCombatant(LivingObjectTypes.Character) with
    {
        IsUser = true,
        PVPDamageRate = Host.Map.Type == SceneData.SceneType.ArenaPvp ? characterClass.ArenaPVPDamageRate : characterClass.PVPDamageRate,
    };

    public override ActorInfo Describe()
    {
        var info = Describe(ActorInfo.Type.PLAYER, Complete(Host.World.Fill(Character, new PlayerActorInfo
        {
            userNo = Character.User.Number,
            userNick = Character.Name,
            userRealm = Realm,
            character = Host.World.Fill(Character, new FieldCharacter
            {
                charNo = Character.Number,
                dwCharacterIndex = (uint)Character.Class,
                pForm = Character.Profile.Form,
                nLv = Character.Level,
                i64Exp = Character.Profile.Experience,
                status = Status,
            }),
        })));
        return Host.World.Fill(Character, info);
    }

    /// <summary>Adds what only this kind of actor has.</summary>
    protected abstract PlayerActorInfo Complete(PlayerActorInfo info);
}
