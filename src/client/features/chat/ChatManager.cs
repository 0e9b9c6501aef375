/*
 * Ties the chat to the play screen and drives it frame by frame. DoStart requests the screens and
 * emoticons, which callbacks hand over; once IsEnable finds what it needs, EachFrame runs
 * UpdateInit a single time and then the updates for messages, voice, quick chats and the room.
 * DoDestroy ends the voice work, saves the drafts and lets go of the screens, so the next DoStart
 * leads to a new UpdateInit. The lines said so far survive that, unless CheckCharacterChanged
 * finds another character.
 */
using Engine;

/// <summary>
/// The chat. What was said lives as long as the manager; its screens come and go with the play screen, and it only works
/// while it has them.
/// </summary>
public sealed partial class ChatManager : SingletonBehaviour<ChatManager>
{
    public const int CHAT_LIST_COUNT = (int)ChatTabType.MAX;

    private readonly Dictionary<string, Sprite?> m_EmoticonCaches = [];
    private readonly SimpleCoroutine m_Coroutine = new();
    /// <summary>
    /// Holds the event handlers of one run. They have to go with the screens, or the next Subscribe
    /// would add them a second time.
    /// </summary>
    private readonly Subscriptions m_whileRunning = new();
    private UI_Chat m_uiChat = null!;
    private UI_ChatSimple m_uiChatSimple = null!;
    private UI_Chat_Recording m_uiVoice = null!;
    private bool m_Init, m_ChatListInitialized;
    private float m_chatAutoScrollWaitTime = 20;

    /// <summary>What the player was writing in the window and in the small chat when the last map ended.</summary>
    private (string Window, string Simple) m_drafts = ("", "");

    /// <summary>The character whose lines these are.</summary>
    private long m_CharNo;

    /// <summary>The chance that a kill or a death is remarked on.</summary>
    public float m_pkMessageSendingRatio => Config.FindFloatValue(ClientConfigData.Keys.PKMessageSendingRatio, 1);

    private static ClientConfigDataTable Config => ClientConfigDataTable.instance;
    private static CharacterObjectData? Player => PlayerSide.Player is var player && player.Exists() ? player.CharacterData : null;
    private static RealmInfo? SelectedRealm => UserDataStorage.AccountInfo.Value.SelectedRealm;

    /// <summary>
    /// One emoticon is enough to begin, as GetEmoticon fetches any that has not arrived yet.
    /// </summary>
    public bool IsEnable() =>
        m_uiChat.Exists() && m_uiChatSimple.Exists() && m_QuickChat.Exists && m_QuickPartyPR.Exists && m_uiVoice.Exists() && m_EmoticonCaches.Count > 0;

    public void DoStart()
    {
        // No screens are requested in an arena, so the chat stays off there.
        if (SceneManager.instance.IsArenaPvpScene())
            return;

        Request<UI_Chat>(active: true, window =>
        {
            m_uiChat = window;
            window.m_ScrollView.CacheItems(12);
            window.SetViewVisible(false);
        });
        Request<UI_ChatSimple>(active: true, simple => (m_uiChatSimple = simple).m_ScrollView.CacheItems(5));
        Request<UI_Chat_QuickChat>(active: false, m_QuickChat.Attach);
        Request<UI_Chat_QuickPartyPR>(active: false, m_QuickPartyPR.Attach);
        Request<UI_Chat_Recording>(active: false, recording => m_uiVoice = recording);
        CacheEmoticons();
    }

    public void DoDestroy()
    {
        m_whileRunning.Clear();
        m_Coroutine.StopAllCoroutine();
        // Voice has to end while the screens are still held, since StopRecoding hides m_uiVoice,
        // which is set to null further down. Any state that remains after StopVoicePlaying belongs
        // to a recording.
        StopVoicePlaying();
        if (m_VoiceState != ChatVoiceState.None)
            StopRecoding();

        // Replies that are on their way would find the chat switched off.
        m_VoiceNoRequested = 0;
        // A name left in here would keep KeepPending from asking about that sender again.
        m_searchedSenders.Clear();
        // The input fields get the saved drafts only in UpdateInit. If the map ends before that,
        // the fields do not hold them yet, and the older drafts have to be kept.
        if (m_Init)
            m_drafts = (m_uiChat.m_inputField.Text, m_uiChatSimple.m_inputField.Text);
        (m_Init, m_LastChatVisible, m_RoomNoReserve) = (false, false, -1);
        (m_uiChat, m_uiChatSimple, m_uiVoice) = (null!, null!, null!);
        m_QuickChat.Attach(null);
        m_QuickPartyPR.Attach(null);
        if (UIManager.instance.Exists())
            UI_CharacterInfo_Popup.Hide();
        ClearEmoticons();
    }

    public Sprite? GetEmoticon(string key)
    {
        // A key that is neither cached nor in the table gives null. One found only in the table is
        // loaded now and cached, so the next call takes it from there.
        if (!m_EmoticonCaches.TryGetValue(key, out var sprite) && EmoticonDataTable.instance.Pool.TryGetValue(key, out var row))
            m_EmoticonCaches.Add(key, sprite = GameResourceManager.instance.GetSpriteFromPool(row.Sprite));
        return sprite;
    }

    protected override void EachFrame()
    {
        if (!IsEnable())
            return;

        // Has to run first, because the updates below work on what it loads and resets.
        UpdateInit();
        UpdateMessage();
        UpdateOneHourShow();
        // Comes before UpdateAutoVoice, so that when a message ends, the next one in the queue is
        // requested in the same frame.
        UpdateVoice();
        UpdateAutoVoice();
        m_QuickChat.Update();
        m_QuickPartyPR.Update();
        UpdateRoomNo();
        m_Coroutine.Update();
    }

    protected override void WhenDestroyed() => m_whileRunning.Clear();

    private static void Request<T>(bool active, Action<T> take) where T : UIBase => UIManager.instance.GetOrNewAsync<T>((_, screen) =>
    {
        screen.SetActiveObject(active);
        take((T)screen);
    });

    private static void ShowNotice(string text) => UI_BMessageBox.Show(TextEnum.MSG_TITLE_NOTICE.Text(), text);

    private static void ShowNotice(E_RESULT result) => ShowNotice(ErrorMessageTable.instance.GetDescription(result));

    private void CacheEmoticons()
    {
        ClearEmoticons();
        // GetEmoticon may have cached a sprite before its callback comes. TryAdd then keeps the
        // first, where Add would throw.
        foreach (var (key, row) in EmoticonDataTable.instance.Pool)
            GameResourceManager.instance.GetSpriteFromPoolAsync(row.Sprite, (_, sprite) => m_EmoticonCaches.TryAdd(key, sprite as Sprite));
    }

    private void ClearEmoticons() => m_EmoticonCaches.Clear();

    private void UpdateInit()
    {
        if (m_Init)
            return;

        m_Init = true;
        Subscribe();
        InitChatProhibitionDuration();
        // Has to come before the lists, drafts, whispers and quick messages are set up: for
        // another character it clears the flags that make them load anew, and the drafts of the
        // last one.
        CheckCharacterChanged();
        InitChatList();

        m_uiChatSimple.DoInit();
        RebuildChatsSimple();
        SimpleTabChanged();

        for (var tab = 0; tab < CHAT_LIST_COUNT; tab++)
            m_uiChat.SetVisibleNewTab((ChatTabType)tab, m_NewTabs[tab]);
        m_uiChat.DoInit();
        // Fills the new window with the tab from before the map change. A conversation that was
        // open is not restored, as SelectTab clears m_Whisper.
        SelectTab(m_TabType);
        ShowChat(false);
        (m_uiChat.m_inputField.Text, m_uiChatSimple.m_inputField.Text) = m_drafts;

        InitWhispers();
        m_QuickMsgs.Load();
        m_QuickPartyPRMsgs.Load();
        ResumeExpiries();
        m_uiChat.m_ScrollView.m_autoScrollWaitTime = m_uiChatSimple.m_ScrollView.m_autoScrollWaitTime = m_chatAutoScrollWaitTime;
    }

    private void Subscribe()
    {
        var (parties, tutorials) = (PartyManager.instance, TutorialManager.instance);
        m_whileRunning.Add(parties.OnHasPlayerSquadChanged, OnHasPlayerSquadChanged);
        m_whileRunning.Add(parties.OnPlayerJoinParty, OnPlayerPartyChanged);
        m_whileRunning.Add(parties.OnUpdatePlayerParty, OnPlayerPartyChanged);
        m_whileRunning.Add(parties.OnPlayerLeaveParty, OnPlayerPartyChanged);
        m_whileRunning.Add(tutorials.OnTutorialStarted, OnTutorialStarted);
        m_whileRunning.Add(tutorials.OnTutorialsCompleted, OnTutorialCompleted);
        m_whileRunning.Bind(UserDataStorage.GuildInfo, OnUpdateGuildInfo);
        // Without a player character there is no level to follow, and this run goes without that
        // handler.
        if (Player is { } player)
            m_whileRunning.Bind(player.LevelChanged, OnUpdateLevelUp);
    }

    private void CheckCharacterChanged()
    {
        // With no player there is nothing to compare, and everything is kept. m_CharNo starts at
        // 0, so the first character with another number counts as a change and gets a fresh start.
        if (Player is not { } player || player.CharacterNumber == m_CharNo)
            return;

        m_CharNo = player.CharacterNumber;
        m_TabType = m_TabTypeSimple = ChatTabType.NORMAL;
        m_drafts = ("", "");
        // Only the flags are reset here. The loading itself follows later in UpdateInit, where
        // InitChatList and InitWhispers check them.
        m_ChatListInitialized = m_WhispersInit = m_QuickMsgs.IsLoaded = m_QuickPartyPRMsgs.IsLoaded = false;
        m_Whispers.Clear();
        m_WhisperChatsPending.Clear();
    }

    private void InitChatList()
    {
        if (m_ChatListInitialized)
            return;

        m_ChatListInitialized = true;
        m_chatMessageCountMax = Config.FindIntValue(ClientConfigData.Keys.ChatMessageCountMax, m_chatMessageCountMax);
        m_chatAutoScrollWaitTime = Config.FindFloatValue(ClientConfigData.Keys.ChatAutoScrollWaitTime, m_chatAutoScrollWaitTime);
        // Reached once per character: after a mere change of map the flag is still set, the method
        // has returned above, and the lines stay.
        foreach (var lines in m_ChatsList)
            lines.Clear();
        System.Array.Clear(m_NewTabs);
    }
}
