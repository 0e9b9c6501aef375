/*
 * Runs a talk with portraits on top of the line handling of UI_EventSay. Each new line shows its
 * text whole and hands its row to UpdateNPCSlot, which places, tints and dims the portraits. Their
 * effects follow when those tweens are over, or at once if nothing changed. Whether lines advance
 * by themselves is a choice saved per character, which daily quests override. A derived screen
 * replaces the current page and the top bar while it is open.
 */
using Engine;
using static Brask.DataTypes.EventSayData;

/// <summary>The large talk screen: a line at a time, below up to three portraits.</summary>
[PlainTemplate(false)]
public class UI_TalkMax : UI_EventSay
{
    public enum NPC_IMAGE_POSITION
    {
        LEFT = 0,
        CENTER = 1,
        RIGHT = 2,
        MAX = 3,
    }

    private const string key_QuestAutoSkip = "QuestAutoSkip_{0}";

    /// <summary>
    /// The index is shared with m_NPCImageSlots and with the names in UpdateNPCSlot, so all three
    /// must keep the order left, centre, right.
    /// </summary>
    private static readonly ILLUSTRATION_POSITION[] SlotPositions = [ILLUSTRATION_POSITION.LEFT, ILLUSTRATION_POSITION.CENTER, ILLUSTRATION_POSITION.RIGHT];

    public UI_Quest_Talk_NPCImageSlot[] m_NPCImageSlots = [];

    /// <summary>Where one, two or three portraits stand, from left to right.</summary>
    public float[] m_NPCPosition1 = [], m_NPCPosition2 = [], m_NPCPosition3 = [];

    public SceneObject m_skipButtonGameObj;
    public SceneObject m_nextButtonGameObj;
    [Optional] public SceneObject? m_autoSkipButtonGameObj;
    [Optional] public Toggle? m_autoSkipTogglej;
    [Optional] public LocaleText? m_SKipButtonText;
    [Optional] public TweenUI_Sequence? m_tweenSequence;

    private float m_npcImageSetTweenDuration;
    private double m_toldAt;

    private static string AutoSkipKey =>
        string.Format(key_QuestAutoSkip, CharacterManager.instance.Exists() ? CharacterManager.instance.SelectedCharacterNumber.Value : 0);

    private static bool IsDailyQuestTalk =>
        QuestManager.instance is var quests && quests.Exists() && quests.CurQuestEvent is QuestProcess { ParentQuestGroup.QuestType: QUEST_TYPE.DAILY };

    public override void OnAwake()
    {
        base.OnAwake();
        // The left slot's duration serves as the waiting time for every slot, so the slots should
        // be set to the same value.
        m_npcImageSetTweenDuration = m_NPCImageSlots[(int)NPC_IMAGE_POSITION.LEFT].GetNPCImageSetTweenDuration();
        if (GameAppPrePlay.IsPrePlay && m_SKipButtonText.Exists())
            m_SKipButtonText.Text = BuiltInTextDataTable.instance.GetText((int)BuiltInTextEnum.UI_Preplay_5);
    }

    public override void Close()
    {
        // The additional sequence is closed only if it is a different object from tweenSequence,
        // and only while the screen is not yet Closed, so a repeated call does not start it again.
        if (!Closed && m_tweenSequence.Exists() && m_tweenSequence != tweenSequence)
            m_tweenSequence.DOClose();
        base.Close();
    }

    public override void SetData(EventSayData? row)
    {
        base.SetData(row);
        ShowWholeSpeech();
        // OnNextButtonClicked measures from this moment how long the line has been readable.
        m_toldAt = Clock.RealTime;
    }

    public override void SetImage(string spriteName)
    {
        // The given name is not used, because the row itself names the pictures for all three
        // slots.
        if (CurrentEventSayData is { } row)
            UpdateNPCSlot(row);
    }

    public override bool OnDownBackButton()
    {
        // The skip is a virtual call, so the back button follows an override: the quest screen
        // goes to the last line without the Close that the version here adds.
        if (SetNext(0))
            OnSkipButtonClicked();
        else
            Close();
        return true;
    }

    public virtual void OnSkipButtonClicked()
    {
        SetNext(GetLastSayIndex());
        Close();
    }

    /// <summary>The second press of a double click leaves the line that the first one has brought.</summary>
    public virtual void OnNextButtonClicked()
    {
        if (Clock.RealTime - m_toldAt >= UIManager.UnreadSeconds)
            Advance();
    }

    public void OnAutoSkipButtonClicked()
    {
        if (!m_autoSkipTogglej.Exists())
            return;

        m_isQuestTalkAutoSkip = m_autoSkipTogglej.IsOn;
        // Switching it on in the middle of a line gives that line its full ShowTime again, counted
        // from the click.
        if (m_isQuestTalkAutoSkip && CurrentEventSayData is { } row)
            RestartTimer(row.ShowTime);
        Preferences.Set(AutoSkipKey, m_isQuestTalkAutoSkip ? 1 : 0);
    }

    protected override void WhenEnabled()
    {
        m_isQuestTalkAutoSkip = !m_autoSkipTogglej.Exists() || Preferences.Get(AutoSkipKey, 1) != 0;
        if (m_autoSkipTogglej.Exists())
            m_autoSkipTogglej.Switch(m_isQuestTalkAutoSkip, notify: false);
        // This comes after the toggle has been set, so the toggle keeps showing the saved choice.
        // With a saved 0, a daily quest talk advances by itself while the toggle stays off, and
        // the preference is not changed.
        m_isQuestTalkAutoSkip |= IsDailyQuestTalk;
    }

    protected override void OnClose()
    {
        base.OnClose();
        // If the screen is not Closed once the base is done, its portraits stay.
        if (!Closed)
            return;

        foreach (var slot in m_NPCImageSlots)
            slot.ClearImage();
    }

    protected static void FadeTopBar(UI_GameSystemTopBar.FadeDirections direction)
    {
        var bar = UIManager.instance.uiGameSystemTopBar;
        bar.SetInteractable(direction == UI_GameSystemTopBar.FadeDirections.In);
        bar.Fade(direction, UI_GameSystemTopBar.FADE_TIME);
    }

    private static bool Speaks(EventSayData row, int slot) => row.IllustrationFocus == ILLUSTRATION_POSITION.ALL || row.IllustrationFocus == SlotPositions[slot];

    private void UpdateNPCSlot(EventSayData row)
    {
        string[] names = [row.IllustrationName_Left, row.IllustrationName, row.IllustrationName_Right];
        // The number of named portraits picks the layout, and rank counts through it. With only
        // left and right named, m_NPCPosition2 is used: left takes its entry 0, right its entry 1,
        // and the centre gets no place.
        var places = names.Count(static name => name != "") switch { 1 => m_NPCPosition1, 2 => m_NPCPosition2, _ => m_NPCPosition3 };
        // A timer left from the previous line would play its effect on the new row, since the
        // callback reads the current one.
        CancelTimer(SetEffectAfterSetTween);

        var (rank, changed) = (0, false);
        for (var i = 0; i < names.Length; i++)
        {
            var (slot, isUsed) = (m_NPCImageSlots[i], names[i] != "");
            // A new talk starts with empty slots, so its portraits enter instead of sliding over
            // from the talk before.
            if (IsFirstSay)
                slot.ClearImage();
            // The |= operator evaluates its right side even when changed is already true. A
            // short-circuiting || would leave slots unmoved or without their picture.
            changed |= slot.MoveTo(isUsed ? places[rank++] : null);
            changed |= slot.SetImage(isUsed, names[i], Speaks(row, i), row.EmotionType);
        }

        if (changed)
            After(m_npcImageSetTweenDuration, SetEffectAfterSetTween);
        else
            SetEffectToNPCSlots(false);
    }

    private void SetEffectAfterSetTween() => SetEffectToNPCSlots(true);

    private void SetEffectToNPCSlots(bool afterSetTween)
    {
        if (CurrentEventSayData is not { } row)
            return;

        // The wait for the tweens has used up part of the line: a ShowTime of 3 with a tween of
        // 0.2 leaves 2.8 for the effect.
        var timeLeft = MathF.Max(0, row.ShowTime - (afterSetTween ? m_npcImageSetTweenDuration : 0));
        for (var i = 0; i < m_NPCImageSlots.Length; i++)
        {
            if (Speaks(row, i))
                m_NPCImageSlots[i].PlayEffect(row.IllustrationEffect, timeLeft);
        }
    }
}

/// <summary>A large talk in place of the page that is open, and of the top bar.</summary>
public sealed class UI_Chapter_TalkMax : UI_TalkMax
{
    public override void Open()
    {
        UIManager.instance.PageController.CurrentPage?.Hide();
        FadeTopBar(UI_GameSystemTopBar.FadeDirections.Out);
        base.Open();
    }

    public override void Close()
    {
        // Without this check a second Close would show the page and fade the bar in again.
        if (Closed)
            return;

        UIManager.instance.PageController.CurrentPage?.Show();
        FadeTopBar(UI_GameSystemTopBar.FadeDirections.In);
        base.Close();
    }
}
