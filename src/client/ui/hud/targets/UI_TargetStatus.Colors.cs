/*
 * Classifies the target and turns the result into the type icon and the colours of icon, gauge and
 * name. GetTargetTypes picks the icon, and the relation to the controller's owner picks colours
 * from the tables set on the panel, except in a siege war, where the siege party can decide. The
 * public getters fall back to Monster, white or Normal without a target or controller, so Show can
 * still call the setters after a dead target has been released.
 */
using Engine;
using ReviseTypes = CommonConfigData.ReviseTypes;

// What the target is to the player: its icon, and the colours of icon, gauge and name.
public sealed partial class UI_TargetStatus
{
    /// <summary>
    /// The numbers are indexes into m_uiTargetTypeIcon, so a changed value needs the array
    /// reordered too.
    /// </summary>
    public enum TargetTypes
    {
        Monster = 0,
        EliteMonster = 1,
        BossMonster = 2,
        User = 3,
        RevengeUser = 4,
    }

    [Record]
    public sealed class TargetIconColorPair
    {
        public TargetTypes TargetType;
        public RealmRelations Relation;
        public bool IsHard;
        public Color Color;
    }

    [Record]
    public sealed class RealmColorPair
    {
        public RealmRelations Relation;
        public Color Color;
    }

    [KeyedBy(typeof(TargetTypes))] public Image[] m_uiTargetTypeIcon = [];
    /// <summary>An entry of the other difficulty serves where that of the right one is missing.</summary>
    public TargetIconColorPair[] m_targetIconColorPairs = [];
    public RealmColorPair[] m_realmColorPairs = [];

    private static SiegeManager Siege => SiegeManager.instance;

    /// <summary>
    /// The names shift by one step: a FIELD_BOSS counts as BossMonster, while a BOSS counts as
    /// EliteMonster. Other monsters and unlisted kinds of object end up as Monster.
    /// </summary>
    public TargetTypes GetTargetTypes() => !m_target.Exists() || !Controller.Exists() ? TargetTypes.Monster : m_target switch
    {
        CharacterObject character => IsRevengeTarget(character) ? TargetTypes.RevengeUser : TargetTypes.User,
        ControllableObject vehicle => IsRevengeTarget(vehicle.Player) ? TargetTypes.RevengeUser : TargetTypes.User,
        MonsterObject { MobType: E_MOB_TYPE.FIELD_BOSS } => TargetTypes.BossMonster,
        MonsterObject { MobType: E_MOB_TYPE.BOSS } => TargetTypes.EliteMonster,
        _ => TargetTypes.Monster,
    };

    public Color GetRealmColor()
    {
        if (!m_target.Exists() || !Controller.Exists())
            return Color.White;
        if (SceneManager.instance.IsSiegeWarScene())
            return Siege.GetColorBySiegePlayParty(SiegePartyOf(m_target));

        var relation = RelationOf(m_target, Controller.m_Owner);
        // The first entry with the relation wins; a relation without an entry gives white.
        foreach (var pair in m_realmColorPairs)
        {
            if (pair.Relation == relation)
                return pair.Color;
        }
        return Color.White;
    }

    public Color GetIconColor()
    {
        if (!m_target.Exists() || !Controller.Exists())
            return Color.White;

        var type = GetTargetTypes();
        // A revenge target keeps its colour from the table even in a siege war, since the siege
        // colour is for type User alone.
        if (type == TargetTypes.User && SceneManager.instance.IsSiegeWarScene())
            return Siege.GetColorBySiegePlayParty(Siege.GetSiegePlayPartyType(m_target.GuildNumber));

        var (relation, isHard) = (RelationOf(m_target, Controller.m_Owner), GetReviseType() == ReviseTypes.Hard);
        var color = Color.White;
        foreach (var pair in m_targetIconColorPairs)
        {
            if (pair.TargetType != type || pair.Relation != relation)
                continue;

            // Kept even if the difficulty differs, and the search goes on. For a hard target, a
            // normal red entry followed by a hard blue one gives blue; with the red entry alone it
            // stays red.
            color = pair.Color;
            if (pair.IsHard == isHard)
                break;
        }
        return color;
    }

    public ReviseTypes GetReviseType() => !m_target.Exists() || !Controller.Exists() ? ReviseTypes.Normal : m_target.LivingData switch
    {
        CharacterObjectData character => CommonConfigData.GetReviseType(Controller.m_Owner.LivingData, character),
        ControllableObjectData vehicle => CommonConfigData.GetReviseType(Controller.m_Owner.LivingData, vehicle),
        MonsterObjectData monster => CommonConfigData.GetReviseType(Controller.m_Owner.LivingData, monster),
        _ => ReviseTypes.Normal,
    };

    private static bool IsRevengeTarget(CharacterObject? character) =>
        character.Exists() && UserDataStorage.RevengeInfo.Value.IsInMemory(character.CharacterData.CharacterNumber);

    private static RealmRelations RelationOf(LivingObject target, LivingObject owner) => target switch
    {
        ControllableObject vehicle when !vehicle.Player.Exists() => RealmRelations.Friend,
        CharacterObject or ControllableObject => owner.Controllers.BattleStateController.GetRelationWith(target),
        _ => RealmDataTable.instance.GetRelation(target.Realm, owner.Realm),
    };

    /// <summary>
    /// The guild decides first, even for a monster. A monster without one is looked up by its field
    /// mob ID, and anything else belongs to no party.
    /// </summary>
    private static SiegePlayParty SiegePartyOf(LivingObject target) =>
        target.GuildNumber > 0 ? Siege.GetSiegePlayPartyType(target.GuildNumber)
        : target is MonsterObject monster ? Siege.GetSiegePlayPartyByFieldMobIDInServer(monster.m_fieldMobIDInServer)
        : SiegePlayParty.INVALID;

    private void SetRealmColor() => m_uiGauge.ImageGauge.Color = GetRealmColor();

    private void SetTargetIcon()
    {
        var shown = (int)GetTargetTypes();
        // Switches off the icons of the other types as well, since one may still be on from the
        // last target.
        for (var i = 0; i < m_uiTargetTypeIcon.Length; i++)
            m_uiTargetTypeIcon[i].Enabled = i == shown;
        m_uiTargetTypeIcon[shown].Color = GetIconColor();
    }

    /// <summary>
    /// The squad is not read: membership is looked up afresh for the current target, which is why
    /// Show can pass null.
    /// </summary>
    private void OnUpdatePlayerParty(Squad? squad) =>
        m_uiObjectName.Color = Character.Exists() && PartyManager.instance.IsPlayerSquadMember(Character) ? UI_GaugeMonster.PartyBlue : Color.White;
}
