/*
 * Fills the siege board when the popup opens: the defending guild's level and name, then a tile
 * for each gate and each attackers' camp. The board looks monsters up by the field ids in the
 * current map rule and hands them to the tiles, which hide themselves when there is nothing to
 * show. From then on the tiles keep themselves up to date through subscriptions to health and
 * weapon events, without the board. Those subscriptions are dropped when a tile is shown anew or
 * disabled, so enabling the board is what connects them again.
 */
using Engine;

/// <summary>How the castle's gates and the besiegers' camps stand.</summary>
[PlainTemplate(false)]
public sealed class UI_SiegeStatusBoard : UIPopupTweenSeq
{
    public Label m_DefenseLevel, m_DefenseGuildName;
    public UI_SiegeMapObejctDefense[] m_DefenseObjects = [];

    /// <summary>By the attackers' places.</summary>
    public UI_SiegeMapObejctAttack[] m_AttackObjects = [];

    private static SiegeManager Siege => SiegeManager.instance;

    public override bool OnDownBackButton()
    {
        Close();
        return true;
    }

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        var defender = Siege.GuildStatuses[(int)SiegePlayParty.DEFENSE];
        m_DefenseLevel.Text = UI_SiegeMapObejctAttack.DescribeLevel(defender.siegeLevel);
        m_DefenseGuildName.Text = UserDataStorage.CastleWarInfo.Value.GetGuildName(defender.guildNo);
        var rule = Siege.CurrentSiegeMapRuleData;
        // Without a map rule, or with fewer ids than tiles, the id falls back to 0. A tile whose
        // lookup gives no monster is hidden.
        for (var i = 0; i < m_DefenseObjects.Length; i++)
            m_DefenseObjects[i].ShowSiegeMapObejctAttack(Find(rule?.DefenseStatusBoardIndex.ElementAtOrDefault(i) ?? 0));

        int[] camps = rule is null ? [] : [rule.AttackCampMobIndex1, rule.AttackCampMobIndex2, rule.AttackCampMobIndex3];
        // The position in the array is cast to the party, so the tiles must stand in the order of
        // the attackers' values in SiegePlayParty, starting at 0. A tile past the third camp gets
        // field id 0.
        for (var i = 0; i < m_AttackObjects.Length; i++)
            m_AttackObjects[i].ShowSiegeMapObejctAttack(Find(camps.ElementAtOrDefault(i)), (SiegePlayParty)i);

        static MonsterObject? Find(int fieldId) => MonsterManager.instance.GetMonsterByFieldObjectID((uint)fieldId);
    }
}

/// <summary>Something that can be brought down: its name, icon and health.</summary>
public class UI_SiegeMapObejctDefense : UIBase
{
    /// <summary>
    /// Shared with the attackers' tile, which adds its weapon events here, so one Clear drops
    /// health and weapon subscriptions together.
    /// </summary>
    protected readonly Subscriptions m_whileShown = new();

    public UI_Gauge m_ObjectHp;
    public Image m_ObjectIcon;
    public SceneObject m_ObjectStatusIconDestroy;
    public Label m_ObjectName;

    /// <param name="obj">Null for none.</param>
    public void ShowSiegeMapObejctAttack(MonsterObject? obj)
    {
        // Comes before the early return, so that a hidden tile no longer follows the monster it
        // showed before.
        m_whileShown.Clear();
        Owner.Active = obj.Exists();
        if (!obj.Exists())
            return;

        m_ObjectIcon.Sprite = DungeonLooks.SpriteOf(obj.MonsterData.Record.IconName);
        m_ObjectName.Text = obj.Name;
        // Nothing else here fills the gauge: its values come through these two callbacks. The
        // maximum is bound before the health.
        m_whileShown.Bind(obj.LivingData.MaxHealth, OnUpdateMaxHP);
        m_whileShown.Bind(obj.LivingData.Health, OnUpdateHP);
    }

    protected override void WhenDisabled() => m_whileShown.Clear();

    private void OnUpdateHP(float health, ParameterType parameter)
    {
        m_ObjectHp.CurValue = health;
        m_ObjectHp.UpdateView();
        // Follows the health both ways: the mark appears at 0 or below and goes again if the
        // health rises.
        m_ObjectStatusIconDestroy.Active = health <= 0;
    }

    private void OnUpdateMaxHP(float value, ParameterType parameter)
    {
        m_ObjectHp.MaxValue = value;
        m_ObjectHp.UpdateView();
    }
}

/// <summary>An attacking guild: its camp, its level, and the weapons that it can still board.</summary>
public sealed class UI_SiegeMapObejctAttack : UI_SiegeMapObejctDefense
{
    private readonly List<ControllableObject> m_ListControllableObject = [];

    public Label m_SiegeWarLevel, m_GuildName;
    public SceneObject m_ObjectCannon, m_ObjectCannonTag;
    public Label m_ObjectCannonCount;

    public static string DescribeLevel(int level) =>
        $"{TextEnum.UI_SiegeMapObejctDefense_17006202.Text()} {TextEnum.UI_PlayerStatus_15000168.Text()}{level}";

    /// <param name="obj">The standard in its camp. One without a guild is not shown.</param>
    public void ShowSiegeMapObejctAttack(MonsterObject? obj, SiegePlayParty siegePlayParty)
    {
        var guild = SiegeManager.instance.GuildStatuses[(int)siegePlayParty];
        // Guild number 0 means that no guild holds this place, so the camp is passed on as null
        // and the base hides the tile. The base call also drops the old weapon subscriptions, so
        // it must run before new ones are added.
        ShowSiegeMapObejctAttack(guild.guildNo == 0 ? null : obj);
        m_ListControllableObject.Clear();
        if (!Owner.Active)
            return;

        // Searches all the lists of the dictionary for the guild's number; a missing name is
        // written as empty text.
        m_GuildName.Text = UserDataStorage.CastleWarInfo.Value.SiegeDefenceGuildInfoDic.Values
            .SelectMany(static guilds => guilds).FirstOrDefault(other => other.guildNo == guild.guildNo).guildName ?? "";
        m_SiegeWarLevel.Text = DescribeLevel(guild.siegeLevel);
        foreach (var weapon in WeaponsOf(siegePlayParty))
        {
            m_whileShown.Add(weapon.OnStateCallback, OnControllableObjectStateCallback);
            m_whileShown.Add(weapon.OnDeadEvent, OnControllableObjectDeadCallback);
            m_ListControllableObject.Add(weapon);
        }
        // The events only report later changes, so the first count is made here, once the list is
        // complete.
        GetShowCannonInfo();
    }

    /// <summary>
    /// Takes the table rows of the current scene and this party. Distinct keeps a weapon named by
    /// two rows from being subscribed and counted twice, and OfType drops ids that have no object
    /// at the moment. Without a current scene no row matches.
    /// </summary>
    private static IEnumerable<ControllableObject> WeaponsOf(SiegePlayParty party) => SiegeControllableObjectActivateDataTable.instance.GetListData()
        .Where(row => row.MapIndex == SceneManager.instance.CurrentScene?.SceneID && row.SiegeRealm == party)
        .SelectMany(static row => row.ActivateControllAbleObject).Distinct()
        .Select(static id => ControllableObjectManager.instance.GetControllableObjectByFieldObjectID((uint)id)).OfType<ControllableObject>();

    private void OnControllableObjectStateCallback(ControllableObject weapon) => GetShowCannonInfo();

    private void OnControllableObjectDeadCallback(LivingObject weapon) => GetShowCannonInfo();

    private void GetShowCannonInfo()
    {
        // Counts afresh on each event instead of adding and subtracting, so repeated events do no
        // harm. With three weapons, one dead and one INACTIVE, usable is 1: the cannon shows, its
        // tag does not, and the text is "1". The tag needs at least two.
        var usable = m_ListControllableObject.Count(static weapon => !LivingObject.IsNullOrDie(weapon) && weapon.State != ControllableObjState.INACTIVE);
        (m_ObjectCannon.Active, m_ObjectCannonTag.Active) = (usable > 0, usable > 1);
        m_ObjectCannonCount.Text = $"{usable}";
    }
}
