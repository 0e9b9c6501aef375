/*
 * Tells a player in a field when the skirmish opens, and gives him a button to it while it is
 * open. The alarm asks the manager once a second, only while it is enabled. The shortcut has no
 * timer: changes of the contents type, finished event quests and level changes each lead to
 * UpdateView.
 */
using Engine;

/// <summary>In a field, the time until the skirmish opens.</summary>
[PlainTemplate(false)]
public sealed class UI_SiegeSkirmish_OpenAlarm : UIBase
{
    public SceneObject m_Contents;
    public Label m_TextAlarm;

    public void OnClickHelp() => UI_BMessageBox_Help.Show(TextEnum.OfferWallHandler_17006503.Text(), TextEnum.SKIRMISH_MSG_004.Text(), Align.Center, useSign: true);

    protected override void WhenEnabled() => Every(0, 1, UpdateRemainTime);

    protected override void WhenDisabled() => CancelTimers();

    private void UpdateRemainTime()
    {
        var skirmish = SiegeSkirmishManager.instance;
        m_Contents.Active = skirmish.IsShowRemainOpenTime();
        // The cast drops fractions, so below one full second the last text stays.
        if (m_Contents.Active && (int)skirmish.OpenRemainSec is >= 1 and var seconds)
        {
            // Fills the marks in the translated text: 125 seconds give "02" and "05". Minutes do
            // not roll over into hours, so 3700 seconds give "61" and "40".
            m_TextAlarm.Text = TextEnum.SiegeSkirmishManager_17006501.Text()
                .Replace("mm", $"{seconds / 60:00}", StringComparison.Ordinal).Replace("ss", $"{seconds % 60:00}", StringComparison.Ordinal);
        }
    }
}

/// <summary>In a field, the way to the skirmish while it is open.</summary>
[PlainTemplate(false)]
public sealed class UI_SiegeSkirmish_Shortcut : UIBase
{
    public Button m_Button;

    public override void OnAwake()
    {
        var skirmish = SiegeSkirmishManager.instance;
        WhileAlive.Add(() => skirmish.OnContentsType += OnContentsType, () => skirmish.OnContentsType -= OnContentsType);
        WhileAlive.Add(QuestManager.instance.OnEventQuestComplete, _ => UpdateView());
        // Level and quests are watched so that the content lock is asked again after either
        // changes.
        if (CharacterManager.instance.GetSelectedCharacterObjectData() is { } character)
            WhileAlive.Listen(character.LevelChanged, (_, _) => UpdateView());
    }

    public void OnClick()
    {
        UIPage_CastleWar.TabType = UI_CastleWar.TabType.Support;
        UIManager.instance.PageController.Open<UIPage_CastleWar>(isPrevUIHide: true, UIPageBase.UIPageType.UIPage_Lobby);
    }

    protected override void WhenStarted() => UpdateView();

    private void OnContentsType(E_SIEGE_SKIRMISH_CONTENTS_TYPE type) => UpdateView();

    private void UpdateView()
    {
        var skirmish = SiegeSkirmishManager.instance;
        var isOpen = skirmish.ContentsType == E_SIEGE_SKIRMISH_CONTENTS_TYPE.SIEGE_SKIRMISH;
        m_Button.Owner.Active = isOpen && !UserDataStorage.ContentLimitInfo.Value.IsContentLock(E_CONTENT_TYPE.SIEGE_SKIRMISH, 0, 0);
        // Depends on the contents type alone, so it is also called when the lock hides the button,
        // and again at each update while open.
        if (isOpen)
            skirmish.OpenAlram();
    }
}
