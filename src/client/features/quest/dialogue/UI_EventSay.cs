/*
 * Plays a talk as a chain of table rows. StartSpeech(int) resets with Init and hands the first row
 * to SetData, which records it as said, starts the voice, fills picture and name, and restarts
 * typing and clock. EachFixedStep then measures the time since m_startTime, lets Type reveal the
 * text, and calls Advance when the show time is over; Advance takes the next row or closes the
 * view. Resuming, standing aside and typing tags all work by moving m_startTime, so new timing
 * code should measure from it too. HandBack gives the manager the following index once the view is
 * closed.
 */
using Engine;

/// <summary>Shows a run of dialogue rows of one type: each is typed out, stays for its time, and gives way to the next.</summary>
public abstract class UI_EventSay : UIPopupTweenSeq
{
    /// <summary>
    /// Counts characters, not words: 40 a second leaves 0.025 s for each.
    /// </summary>
    public const int WORDS_PER_SEC = 40;
    public const float TIME_PER_WORD = 1f / WORDS_PER_SEC;

    private const float VoiceDelay = 0.1f;
    private const float PauseAfterVoice = 0.2f;

    [Optional] public Image? m_npcImage;
    [Optional] public Label? m_npcNameText;
    [Optional] public Label? m_npcSpeechText;

    protected bool m_isQuestTalkAutoSkip = true;
    protected float m_preferredWidth, m_preferredHeight;

    /// <summary>The rows of this run so far, so that one that leads back to itself ends.</summary>
    private readonly HashSet<int> m_saidRows = [];

    private TypedText? m_speechText;
    private int m_typedLength;
    /// <summary>
    /// m_showFlag keeps the clock running, m_speechFlag is up while text is still being typed,
    /// m_pause marks a run that Resume may take up, and m_useVoiceSnapShot means that a StartMode
    /// still awaits its EndMode.
    /// </summary>
    private bool m_showFlag, m_speechFlag, m_pause, m_useVoiceSnapShot;
    private float m_startTime, m_deltaTime, m_showTime, m_voiceClipLength;

    public EventSayData? CurrentEventSayData { get; private set; }
    public bool IsFirstSay { get; private set; }
    public bool IsLastSay { get; private set; }
    public bool Playing => m_showFlag || m_pause;

    public override void Open()
    {
        base.Open();
        Show(true);
    }

    public override void Close()
    {
        if (Closed)
            return;

        m_showFlag = false;
        EndSaySoundSnapShot();
        base.Close();
        if (EventSayManager.instance is var manager && manager.Exists())
            manager.StartNpcEndAction();
    }

    public virtual void Show(bool open)
    {
        OnShow();
        SetActiveObject(true);
        // Without a row CheckUseSound is false; SetData then starts the voice mode when the first
        // row arrives.
        if (CheckUseSound())
            StartSaySoundSnapShot();
    }

    public virtual void Hide()
    {
        OnHide();
        SetActiveObject(false);
        EndSaySoundSnapShot();
    }

    /// <summary>Hides it, and stops its time.</summary>
    public void Pause()
    {
        if (!m_showFlag)
            return;

        (m_pause, m_showFlag) = (true, false);
        // Keeps the elapsed time: after a pause 1.2 s into a row, Resume sets m_startTime 1.2 s
        // back, and typing and show time go on from there.
        m_deltaTime = Clock.Time - m_startTime;
        Hide();
    }

    public virtual void Resume()
    {
        if (!m_pause)
            return;

        (m_pause, m_showFlag) = (false, true);
        m_startTime = Clock.Time - m_deltaTime;
        uiFrame.Reopen();
        Show(false);
    }

    public override void OnStepAside(bool aside)
    {
        base.OnStepAside(aside);
        if (EventSayManager.instance is var manager && manager.Exists())
            manager.TellWait();
    }

    public virtual void Init()
    {
        m_showFlag = m_speechFlag = m_pause = false;
        m_startTime = m_showTime = 0;
        (CurrentEventSayData, m_speechText) = (null, null);
        m_saidRows.Clear();
        ShowSpeech("");
    }

    public virtual void SetData(EventSayData? row)
    {
        if (row is null)
            return;

        // Must come before HasNextIndex, so that a row whose NextIndex is its own counts as the
        // last.
        m_saidRows.Add(row.Index);
        IsLastSay = !HasNextIndex(row);
        // Looks at the previous row, so it has to stand before the assignment below.
        IsFirstSay = CurrentEventSayData is null;
        CurrentEventSayData = row;
        if (IsFirstSay && CheckUseSound())
            StartSaySoundSnapShot();

        PlayVoice(row.SoundKey);
        SetImage(row.IllustrationName);
        SetName(row.Name);
        StartSpeech();
        OnSetNewData();
    }

    public virtual void SetImage(string spriteName)
    {
        m_npcImage.ShowIf(IsGiven(spriteName));
        if (m_npcImage.Exists() && IsGiven(spriteName))
            m_npcImage.Sprite = GameResourceManager.instance.GetSpriteFromPool(spriteName);
    }

    public void SetName(string name)
    {
        m_npcNameText.ShowIf(IsGiven(name));
        if (m_npcNameText.Exists() && IsGiven(name))
            m_npcNameText.Text = NounSubstitutionUtil.instance.Do(name).text;
    }

    public void StartSpeech(int index)
    {
        Init();
        SetData(EventSayDataTable.instance.Get(index));
    }

    public void StartSpeech()
    {
        if (CurrentEventSayData is not { } row)
            return;

        OnInitStartSpeech();
        (m_showFlag, m_speechFlag, m_pause) = (true, true, false);
        // The longer time wins: a loaded clip of 2 s counts as 2.3 s with its delay and pause, and
        // so outlasts a ShowTime of 1.5. PlayVoice resets the clip length, which is why SetData
        // calls it first.
        RestartTimer(MathF.Max(m_voiceClipLength, row.ShowTime));
        // A backslash followed by an n in the table becomes a real line break before the lines are
        // measured.
        m_speechText = new(AdjustSpeechText(row.Description.Replace("\\n", "\n", StringComparison.Ordinal)));
        m_typedLength = 0;
        ShowSpeech("");
        OnPostInitStartSpeech();
    }

    public void StopSpeech() => m_showFlag = false;

    /// <summary>Goes on to a row of this run, with 0 to the next. False when there is none.</summary>
    public bool SetNext(int nextSayIndex)
    {
        if (CurrentEventSayData is not { } row || Closed)
            return false;

        // An index given outright may lead back to a row already said, if it is of the same type;
        // the plain next may not. SetData ignores null, so without a target the current row stays.
        var next = nextSayIndex >= 1 ? FindInRun(row, nextSayIndex) : FindNext(row, m_saidRows);
        SetData(next);
        return next is not null;
    }

    public bool HasNextIndex(EventSayData row) => FindNext(row, m_saidRows) is not null;

    /// <summary>The last row of the run; 0 when the talk ends with the current one.</summary>
    public int GetLastSayIndex() => CurrentEventSayData is { NextIndex: >= 1 } row ? RunFrom(row).Last().Index : 0;

    /// <summary>
    /// The current row is tested by itself, since SkipLast would drop it from a run of one.
    /// </summary>
    public bool CheckUseSound() =>
        CurrentEventSayData is { } row && (row.SoundKey != "" || RunFrom(row).SkipLast(1).Any(static next => next.SoundKey != ""));

    protected virtual void OnInitStartSpeech() { }

    protected virtual void OnPostInitStartSpeech() { }

    protected virtual void OnSetNewData() { }

    protected override void OnClose()
    {
        base.OnClose();

        // A listener may have begun the next talk.
        if (Closed)
            Hide();
    }

    protected override void WhenDestroyed()
    {
        base.WhenDestroyed();
        EndSaySoundSnapShot();
    }

    protected override void EachFixedStep()
    {
        if (!m_showFlag)
            return;
        if (uiFrame.Exists() && uiFrame.IsAside)
        {
            // Moves the start along with the clock, so that elapsed stands still while the view is
            // aside.
            m_startTime += Clock.FixedStep;
            return;
        }

        var elapsed = Clock.Time - m_startTime;
        if (m_speechFlag)
            Type(elapsed);
        // With a show time of 0, or m_isQuestTalkAutoSkip off, the row stays until other code
        // moves on.
        if (m_showTime > 0 && elapsed >= m_showTime && m_isQuestTalkAutoSkip)
            Advance();
    }

    protected void Advance()
    {
        if (!SetNext(0))
            Close();
    }

    protected void RestartTimer(float showTime) => (m_startTime, m_showTime) = (Clock.Time, showTime);

    protected void ShowWholeSpeech()
    {
        // Stops Type, which could otherwise replace the whole text with a shorter beginning. The
        // show time runs on.
        m_speechFlag = false;
        ShowSpeech(m_speechText?.Text ?? "");
    }

    /// <summary>Lets the manager go on with what follows the run that has just closed.</summary>
    protected void HandBack()
    {
        if (Closed && EventSayManager.instance is var manager && manager.Exists())
            manager.EndEventSay(CurrentEventSayData?.NextIndex ?? 0);

        // The tutorial opens the views without the manager.
        if (Closed)
            Init();
    }

    private static bool IsGiven(string text) => text is not ("" or "0");

    /// <summary>
    /// Another SayType ends the run, even when the index leads to an existing row.
    /// </summary>
    private static EventSayData? FindInRun(EventSayData row, int index) =>
        index >= 1 && EventSayDataTable.instance.Get(index) is { } found && found.SayType == row.SayType ? found : null;

    private static EventSayData? FindNext(EventSayData row, HashSet<int> said) =>
        FindInRun(row, row.NextIndex) is { } next && !said.Contains(next.Index) ? next : null;

    private IEnumerable<EventSayData> RunFrom(EventSayData first)
    {
        // A copy, so that looking ahead does not mark rows as said; adding each row to it ends a
        // chain that circles back.
        var said = new HashSet<int>(m_saidRows);
        for (var row = first; row is not null; row = FindNext(row, said))
        {
            said.Add(row.Index);
            yield return row;
        }
    }

    private void Type(float elapsed)
    {
        var text = m_speechText!;
        // After 0.51 s this gives 20 characters. At least one shows at once, but an empty text
        // gives 0, and the typing ends below.
        var wanted = Math.Min(Math.Max(1, (int)(elapsed / TIME_PER_WORD)), text.Text.Length);
        if (wanted > m_typedLength)
        {
            m_typedLength = wanted;
            // Beginning may lengthen m_typedLength to take in tags. From 20 to 27, the start moves
            // back by 7 * 0.025 = 0.175 s, and the next step counts on from 27.
            ShowSpeech(text.Beginning(ref m_typedLength));

            // Tags take no time to type.
            m_startTime -= TIME_PER_WORD * (m_typedLength - wanted);
        }
        m_speechFlag = m_typedLength < text.Text.Length;
    }

    private void ShowSpeech(string text)
    {
        if (m_npcSpeechText.Exists())
            m_npcSpeechText.Text = text;
    }

    /// <summary>Breaks the lines beforehand, so that no word jumps to the next while it is typed.</summary>
    private string AdjustSpeechText(string text)
    {
        if (!m_npcSpeechText.Exists())
            return text;

        using var scope = new ListPoolScope<int>(out var starts);
        var width = m_npcSpeechText.Box.Width;
        m_npcSpeechText.GetLineStarts(text, width, starts);
        var size = m_npcSpeechText.Measure(text, width);
        (m_preferredWidth, m_preferredHeight) = (size.X, size.Y);
        // Runs from the last line to the second, because each break shifts the positions behind
        // it. With starts 0 and 8, "one two three" becomes "one two", a break and "three".
        for (var i = starts.Count - 1; i > 0; i--)
        {
            if (text[starts[i] - 1] != '\n')
                text = text[..starts[i]].TrimEnd(' ') + '\n' + text[starts[i]..];
        }
        return text;
    }

    private void PlayVoice(string key)
    {
        m_voiceClipLength = 0;
        if (key == "")
            return;

        SoundManager.instance.PlayUISoundByKey(key, VoiceDelay, callback: (_, loaded) =>
        {
            if (loaded is SoundClip clip)
                m_voiceClipLength = clip.Length + VoiceDelay + PauseAfterVoice;
        });
    }

    private void StartSaySoundSnapShot()
    {
        // Show and SetData may both ask for the mode; the flag keeps one StartMode to one EndMode.
        if (!m_useVoiceSnapShot)
            SoundManager.instance.StartMode(SoundManager.SnapshotType.VOX, 1, SoundManager.ApplyType.Change);
        m_useVoiceSnapShot = true;
    }

    private void EndSaySoundSnapShot()
    {
        if (m_useVoiceSnapShot && SoundManager.instance is var sound && sound.Exists())
            sound.EndMode(SoundManager.SnapshotType.VOX, SoundManager.ApplyType.Change);
        m_useVoiceSnapShot = false;
    }
}
