/*
 * Shows one dungeon and starts the run that the player picks. Init chooses the rule and calls
 * Listen, which ties tickets, entry data, tab choice, party state and menu sound to m_whileShown
 * until the screen is disabled or closed. The entry buttons and the countdown in EachFrame meet in
 * Enter, which refuses or hands on to Proceed, and that begins a party entry, an instant clear or
 * a solo run. A tab choice swaps m_indunRuleData, so MapIndex and whatever is entered change with
 * it. Init has to run before anything reads MapIndex.
 */
using Engine;
using static DungeonText;
using RepeatState = QuestManager.AutoRepeatState;

/// <summary>One dungeon with its needs, rewards and tickets, and the ways into it. It fills a page, or is a popup when a quest leads here.</summary>
public sealed partial class UI_DungeonEnter : UIPopup
{
    public enum UIType
    {
        Popup = 0,
        Page = 1,
    }

    private const float AutoEnterSeconds = 3, SoundFadeSeconds = 1;

    private readonly Subscriptions m_whileShown = new();
    private UIType m_layout;
    private IndunRuleData m_indunRuleData = null!;
    private bool m_enableAutoEnterButton;
    /// <summary>
    /// Seconds until the screen enters by itself; null means that no countdown runs.
    /// </summary>
    private float? m_autoEnterTimer;
    /// <summary>The player is on his way into the dungeon.</summary>
    private bool m_buttonBlocked;

    /// <summary>The difficulty that is shown.</summary>
    public int MapIndex => m_indunRuleData.RefMapIndex;

    private bool IsAttributeDungeon => m_indunRuleData.IndunType == IndunTypes.Party;

    public override void OnAwake() => Input.KeepKeys(this);

    public void Init(UIType type, int mapIndex)
    {
        m_indunRuleData = IndunRuleDataTable.instance.GetItemFromPool(mapIndex) ?? throw new ArgumentException($"map {mapIndex} is no dungeon");
        m_layout = type;
        // The popup must show the very map that the repeated daily quest needs now. The countdown
        // asks in addition that the rule serves a quest.
        m_enableAutoEnterButton = type == UIType.Popup && IsAutoRepeatDailyQuestDungeon(mapIndex);
        m_autoEnterTimer = m_enableAutoEnterButton && m_indunRuleData.ServesQuest ? AutoEnterSeconds : null;
        m_difficulties = DungeonLooks.KeepDifficultyTabs(m_tabControl, m_indunRuleData.IndunType);
        (m_perfectClear.Active, m_backdrop.Active) = (false, type == UIType.Page);
        if (type == UIType.Popup)
        {
            uiFrame.subLayer = UIFrame.SubLayer.POPUP;
            UIManager.instance.SetLayer(uiFrame);
        }
        Listen();
    }

    /// <param name="entryTypeInt">An <see cref="IndunEntryType"/>.</param>
    public void OnClick_Enter(int entryTypeInt) => Enter((IndunEntryType)entryTypeInt, null);

    public void Onclick_RepeatEntry() => Enter(IndunEntryType.Single, Repeating(RepeatState.normalDungeon));

    public void OnClick_PartyRepeatEntry() => Enter(IndunEntryType.Party, Repeating(RepeatState.eliteDungeon));

    public void OnClick_AutoEnter() => Enter(IndunEntryType.Single, null);

    public void OnClick_Help() => m_perfectClear.Active = !m_perfectClear.Active;

    /// <summary>
    /// A page just steps back. A popup also clears the quest flag, deletes its frame and ends the
    /// current player's wait for the quest.
    /// </summary>
    public void OnClick_Close()
    {
        if (m_layout == UIType.Page)
        {
            OnClick_Back();
            return;
        }

        // The next dungeon is not this quest's.
        IndunManager.instance.IsCallByQuestUI = false;
        UIManager.instance.Delete(uiFrame);
        if (PlayerController.TryGetCurrent(out var player))
            player.EndQuestWait();
    }

    public void OnClick_Back() => UIManager.instance.PageController.BackTo();

    /// <summary>The page below begins its own sound mode before this screen is gone.</summary>
    public override void Close()
    {
        m_whileShown.Clear();
        base.Close();
    }

    public override bool OnDownBackButton()
    {
        OnClick_Close();
        return true;
    }

    /// <summary>Back from a page that lay above it.</summary>
    protected override void WhenEnabled()
    {
        // The screen may be enabled before Init has chosen a rule; Init then calls Listen itself.
        if (m_indunRuleData is not null)
            Listen();
    }

    protected override void WhenDisabled() => m_whileShown.Clear();

    protected override void EachFrame()
    {
        if (m_autoEnterTimer is not { } seconds || uiFrame.IsAside)
            return;
        m_autoEnterCountdown.Text = $"{MathF.Ceiling(seconds)}{TextEnum.Dungeon_EntersInSeconds.Text()}";

        // Nobody gets in during a fight, and it would not be tried again.
        if (SceneManager.instance.IsPlayerBattleMode)
            return;
        // The timer turns null before the entry is tried, so a refused entry is not tried again in
        // the next frame. With 2.5 s left and a frame of 0.02 s it goes on at 2.48 and still shows
        // 3; with 0.01 s left it ends now.
        m_autoEnterTimer = seconds > Clock.Delta ? seconds - Clock.Delta : null;
        if (m_autoEnterTimer is null)
            OnClick_AutoEnter();
    }

    /// <summary>
    /// True when daily quests repeat, the selected group is the one being repeated, and that
    /// group's current step leads to this map. If there is no selected group or no current step,
    /// the answer is false.
    /// </summary>
    private static bool IsAutoRepeatDailyQuestDungeon(int mapIndex) =>
        QuestManager.instance is var quests && quests.AutoRepeat == RepeatState.dailyQuest && quests.SelectedActiveQuestGroup is { } group
        && group.QuestGroupIndex == quests.AutoRepeatIndex && group.GetCurQuestProcess()?.MapIndex == mapIndex;

    private void Listen()
    {
        // Init and WhenEnabled both come here; clearing first keeps a handler from being bound
        // twice.
        m_whileShown.Clear();
        m_whileShown.Listen(UserDataStorage.AccountInfo, (_, _) => ShowTickets());
        m_whileShown.Add(m_tabControl.OnSelectTabDataEvent, OnSelectTabChanaged);
        m_whileShown.Bind(UserDataStorage.IndunInfo, (_, _) => UpdateView());
        m_whileShown.CaptionPartyButton(m_playPartyText);
        m_whileShown.Add(() => PartyMatchingManager.instance.OnPartyMatchInfoChanged += UpdateView, () => PartyMatchingManager.instance.OnPartyMatchInfoChanged -= UpdateView);
        if (SoundManager.instance is var sound && sound.Exists())
        {
            m_whileShown.Add(
                () => sound.StartMode(SoundManager.SnapshotType.Menu, SoundFadeSeconds, SoundManager.ApplyType.Change),
                () => sound.EndMode(SoundManager.SnapshotType.Menu, SoundManager.ApplyType.Change));
        }
    }

    private void OnSelectTabChanaged(int tabIndex, object? difficulty)
    {
        var shown = m_indunRuleData;
        // If there is no dungeon of that difficulty with the same order, type, realm and
        // attribute, the one shown before stays.
        m_indunRuleData = IndunRuleDataTable.instance.GetItemByDifficulty(shown.UIOrder, (int)difficulty!, shown.IndunType, DungeonAccess.Realm, shown.attribute_type) ?? shown;
        // Without entry data it is requested first, and the binding to IndunInfo redraws the
        // screen when that data changes.
        if (m_indunRuleData.ShowingEntryInfo is null)
            PacketFlow_Indun.CS_IndunInfo(MapIndex);
        else
            UpdateView();
    }

    private Action Repeating(RepeatState state)
    {
        // Read at the click, because the action runs later and MapIndex may belong to another tab
        // by then.
        var map = MapIndex;
        return () => (QuestManager.instance.AutoRepeat, QuestManager.instance.AutoRepeatIndex) = (state, map);
    }

    /// <param name="response">Runs when the dungeon has loaded, or the matching has begun.</param>
    private void Enter(IndunEntryType choice, Action? response)
    {
        if (m_buttonBlocked || SceneManager.instance.CheckPlayerBattleMode())
            return;
        if (SceneDataTable.instance.Get(MapIndex) is null)
        {
            OnClick_Close();
            Refuse(TextEnum.Dungeon_NoMap);
            return;
        }

        // ManualParty is noted as Party, other choices as they are. This comes before the checks
        // below, so it is noted even when the entry is refused.
        IndunManager.instance.ShopEntryType = choice == IndunEntryType.ManualParty ? IndunEntryType.Party : choice;
        if (m_indunRuleData.ShowingEntryInfo is not { } entry)
            Refuse(TextEnum.Dungeon_NotOpen);
        else if (entry.IsUsedUp)
            Refuse(TextEnum.Dungeon_NoEntriesLeft);
        else if (PartyManager.instance.PlayerSquadType == E_SQUAD_TYPE.QUEST_SUQAD)
            PartyManager.instance.AskPartyCancel(PartyManager.PartyCancelReason.OtherContentsStart, () => Proceed(choice, response));
        else
            Proceed(choice, response);
    }

    /// <summary>
    /// The response reaches the party and solo paths; an instant clear ignores it. Single has no
    /// case of its own and falls through to EnterAlone.
    /// </summary>
    private void Proceed(IndunEntryType choice, Action? response)
    {
        if (choice is IndunEntryType.Party or IndunEntryType.ManualParty)
            IndunManager.instance.PartyDungeonEnter(MapIndex, choice == IndunEntryType.ManualParty, response, isHolyWar: false);
        else if (choice == IndunEntryType.Complete)
            CompleteAtOnce(MapIndex);
        else
            EnterAlone(MapIndex, response);
    }

    /// <summary>Asks once on each device.</summary>
    private static void CompleteAtOnce(int map)
    {
        if (Preferences.Get(SystemDefine.Config.CompleteDungeonEnter, 0) == 1)
        {
            IndunManager.instance.CompleteDungeonEnter(map);
            return;
        }

        // The preference is written after a yes, so a declined question is asked again next time.
        Ask(TextEnum.MSG_TITLE_NOTICE, TextEnum.Dungeon_AskInstantClear, () =>
        {
            IndunManager.instance.CompleteDungeonEnter(map);
            Preferences.Set(SystemDefine.Config.CompleteDungeonEnter, 1);
        });
    }

    private void EnterAlone(int map, Action? response)
    {
        // Somebody may have struck him while he was asked about his party.
        if (SceneManager.instance.CheckPlayerBattleMode())
            return;

        // The block is set through the callback and lifted by OnLoaded at the next scene load,
        // whichever scene that is, so the buttons work again after a refused join too.
        IndunManager.instance.SingleDungeonEnter(map, IndunEnterMethod.BY_UI_INTERACTION, () => m_buttonBlocked = true, OnLoaded);

        // After a refused join it is the field that loads.
        void OnLoaded(SceneData scene)
        {
            SceneManager.instance.OnSceneLoaded.Remove(OnLoaded);
            m_buttonBlocked = false;
            if (scene.SceneID == map)
                response?.Invoke();
        }
    }
}
