/*
 * Draws a dungeon's card in a scroll list and opens its entry page on a click. UpdateView looks up
 * the rule and scene for the entry, then calls two virtual steps, one for the picture and one for
 * the needs, which the attribute card overrides. The lock state found there is kept in m_canEnter,
 * and OnClickEnter goes by it.
 */
using Engine;

/// <summary>The card of a dungeon, made from its <see cref="IndunInformation.Entry"/>.</summary>
public class UI_Dungeon_Item : ScrollViewSlot
{
    private bool m_canEnter;

    public Label m_title;
    public SceneObject[] m_stars = [];
    public Image m_thumbnail;
    public SceneObject m_lockIcon;
    public SceneObject m_lockButton;
    public Label m_lockMessage;
    public Label m_ticketForEnter;
    public Label m_difficulty;
    public Label m_attackPoint;
    public Label m_defensePoint;
    public SceneObject m_NewIndicator;

    public int MapIndex { get; private set; }

    public override void UpdateView(object? data, bool isSelected)
    {
        // Data that is no Entry counts as map 0. Unless both a rule and a scene are found, nothing
        // on the card is redrawn.
        MapIndex = (data as IndunInformation.Entry)?.DungeonIndex ?? 0;
        if (IndunRuleDataTable.instance.GetItemFromPool(MapIndex) is not { } rule || SceneDataTable.instance.Get(MapIndex) is not { } scene)
            return;
        UpdateView_Thumnail(rule, scene);
        UpdateView_EnterCondition(rule);
        m_canEnter = rule.CanEnter;
        // The three lock parts go together and are the exact opposite of m_canEnter, so a reused
        // card loses the lock of the dungeon it showed before.
        m_lockIcon.Active = m_lockButton.Active = m_lockMessage.Owner.Active = !m_canEnter;
        m_lockMessage.Text = rule.LockReason;
        m_ticketForEnter.Text = StringUtil.StringThousandsSeperate(rule.TicketCountPerEnter);
        var notice = rule.IndunType == IndunTypes.Party ? IndicatorManager.DungeonEliteIndicatorInformation : IndicatorManager.DungeonIndicatorInformation;
        m_NewIndicator.Active = notice.IsNewDungeon(MapIndex);
    }

    public void OnClickEnter()
    {
        // The battle check is made at the click, since a fight may have begun after the card was
        // drawn.
        if (m_canEnter && !SceneManager.instance.CheckPlayerBattleMode())
            UIPage_DungeonEnterBase.OpenFor(MapIndex);
    }

    protected virtual void UpdateView_Thumnail(IndunRuleData rule, SceneData scene)
    {
        DungeonLooks.ShowPicture(m_thumbnail, scene);
        m_title.Text = scene.SceneName;
        DungeonLooks.ShowStars(m_stars, rule);
    }

    protected virtual void UpdateView_EnterCondition(IndunRuleData rule) => DungeonLooks.ShowOwnNeeds(m_difficulty, m_attackPoint, m_defensePoint, rule);
}

/// <summary>The card of an attribute dungeon, which is judged by the preset that is bound to it.</summary>
public sealed class UI_AttributeDungeon_Item : UI_Dungeon_Item
{
    public Image m_AttributeIcon;
    public LocaleText m_textAttributeAttackTitle;
    public Label m_textAttributeAttackReq;

    protected override void UpdateView_Thumnail(IndunRuleData rule, SceneData scene)
    {
        // The base step sets picture, title and stars; the icon is added to them.
        base.UpdateView_Thumnail(rule, scene);
        DungeonLooks.ShowIcon(m_AttributeIcon, DungeonLooks.AttributeOf(rule));
    }

    protected override void UpdateView_EnterCondition(IndunRuleData rule)
    {
        // This replaces the base step without calling it, so the same three labels are filled from
        // the preset instead of the player's own values.
        DungeonLooks.ShowPresetNeeds(m_difficulty, m_attackPoint, m_defensePoint, rule);
        DungeonLooks.ShowAttributeNeed(m_textAttributeAttackTitle, m_textAttributeAttackReq, rule);
    }
}
