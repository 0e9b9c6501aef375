/*
 * Runs the rumours tab. WhenEnabled fills the feast panels, greets the player, and starts two
 * loops: a check for expired feasts twice a second, and TellRumors, which clears the texts, shows
 * a rumour and counts its value up. WhenDisabled stops both and clears the texts. The host's lines
 * go through PlayYesterdaySound, where m_soundType holds the kind being heard.
 */
using System.Collections;
using System.Numerics;
using Engine;

/// <summary>The plaza's first tab: its host tells yesterday's rumours one after the other, above a panel for each feast.</summary>
public sealed class UI_Plaza_YesterdaysNews : BComponent
{
    public enum YESTERDAY_SOUND_TYPE
    {
        NONE = -1,
        FIRST_OPEN = 0,
        RE_OPEN = 1,
        BUY_FEAST = 2,
        CLICK_NPC = 3,
        MAX_SOUND_TYPE = 4,
    }

    private const float RumorGap = 1, FeastCheckPeriod = 0.5f, GreetingShakeDelay = 0.2f;

    /// <summary>
    /// Limits the greeting to the first time this object is enabled; returning to the tab neither
    /// speaks nor shakes.
    /// </summary>
    private bool m_InitShow;
    private YESTERDAY_SOUND_TYPE m_soundType = YESTERDAY_SOUND_TYPE.NONE;
    private Tween? m_valueAnimTweener;

    public Label mainTitleText;
    public Label subTitleText;
    public Label contentText;
    public Image titleLineImg;
    public Clip m_rumorOpening;

    /// <summary>Seconds from a rumour's appearance to the start of its count.</summary>
    public float m_TextEffectStartTime = 4;
    public float m_TextEffectForSecond = 1;
    public float m_ContentViewForSecond = 5;

    public Image backgroundImg;
    public Image npcImg;
    public ShakerPosition m_npcShakerPos;
    public Vector3 m_npcImageEffectShakeX = new(10, 0, 0);
    public Vector3 m_npcImageEffectShakeY = new(0, 10, 0);
    public float m_npcImageEffectShakeDurationX = 0.5f;
    public float m_npcImageEffectShakeDurationY = 0.75f;

    /// <summary>In the order of the feast table.</summary>
    public UI_Plaza_Buff[] plazaBuffs = [];

    public string[] firstOpenSoundKeys = [];
    public string[] reOpenSoundKeys = [];
    public string[] buyFeastSoundKeys = [];
    public string[] clickNPCSoundKeys = [];

    public void SetPlazaBuff()
    {
        // Pairs panels and rows by position and stops at the shorter side: with 3 panels and 5
        // rows the last two rows are not shown.
        foreach (var (panel, row) in plazaBuffs.Zip(PlazaFeastDataTable.instance.GetPlazaFeastList()))
            panel.SetPlazaFeastInfo(row.Index);
    }

    public void OnClickNpc()
    {
        ShakerNpc(m_npcImageEffectShakeX, m_npcImageEffectShakeDurationX);
        PlayYesterdaySound(YESTERDAY_SOUND_TYPE.CLICK_NPC, clickNPCSoundKeys);
    }

    public void PlayBuyFeastSound() => PlayYesterdaySound(YESTERDAY_SOUND_TYPE.BUY_FEAST, buyFeastSoundKeys);

    protected override void WhenEnabled()
    {
        SetPlazaBuff();
        ShowNPC(true);
        m_npcShakerPos.Enabled = false;
        if (!m_InitShow)
        {
            m_InitShow = true;
            PlayOpenSound();
            After(GreetingShakeDelay, () => ShakerNpc(m_npcImageEffectShakeY, m_npcImageEffectShakeDurationY));
        }
        Every(0, FeastCheckPeriod, UpdateCheckPlazaFeastOffered);
        StartRoutine(TellRumors());
    }

    protected override void WhenDisabled()
    {
        ShowNPC(false);
        CancelTimer(UpdateCheckPlazaFeastOffered);
        StopRoutines();
        // The count is a tween and not a routine, so StopRoutines does not end it; this call does.
        ClearYesterdayNews();
    }

    private static bool IsFirstOpenYesterdayNewsToday()
    {
        var character = UserDataStorage.AccountInfo.Value.SelectedCharacterNumber;
        var (key, today) = ("PLAZA_YESTERDAY_OPEN_DAY" + character, DeviceClock.Now.Day);
        // The stored default of 0 is no day of a month, so a character without an entry counts as
        // a first opening. Without a selected character nothing is stored.
        if (character == 0 || Preferences.Get(key, 0) == today)
            return false;
        Preferences.Set(key, today);
        return true;
    }

    private void ShowNPC(bool show) => npcImg.Enabled = backgroundImg.Enabled = show && !PlazaManager.instance.Use3DNpc;

    private void UpdateCheckPlazaFeastOffered()
    {
        if (PlazaManager.instance.CheckPlazaFeastOfferedListExpireEpoch())
            SetPlazaBuff();
    }

    private IEnumerator TellRumors()
    {
        while (true)
        {
            ClearYesterdayNews();
            var rumor = PlazaManager.instance.GetPlazaRumor();
            if (rumor is null)
                subTitleText.Text = TextEnum.PLAZA_MSG_33.Text();
            // Waits before the null check, so that a round without a rumour still yields.
            // Otherwise the loop would spin without end in one frame. The hint stays up for this
            // second, then a rumour is asked for again.
            yield return Wait.Seconds(RumorGap);
            if (rumor is null)
                continue;

            ShowRumor(rumor.m_plazaRumor);
            yield return Wait.Seconds(m_TextEffectStartTime);
            DoContentTextEffect(0, rumor.m_plazaRumor.value, m_TextEffectForSecond);
            // The viewing time runs from the rumour's appearance, so the wait already spent is
            // taken off. With the defaults 5 - 4 leaves 1 second, just the length of the count,
            // and a full round takes 6 seconds with the gap.
            yield return Wait.Seconds(m_ContentViewForSecond - m_TextEffectStartTime);
        }
    }

    private void ShowRumor(in PlazaRumorEntry rumor)
    {
        m_rumorOpening.Play();
        mainTitleText.Text = PlazaYesterdayNewsDataTable.instance.GetItemFromPool(rumor.rumorIndex)?.desc ?? "";
        (subTitleText.Text, subTitleText.Color) = (rumor.subject.charNick, UtilCode.GetRealmColor(rumor.subject.realm));
        titleLineImg.Enabled = true;
        contentText.Text = "0";
    }

    private void DoContentTextEffect(long startPoint, long goalPoint, float duration) =>
        m_valueAnimTweener = contentText.DOTargetTextNumber(startPoint, goalPoint, duration, thousandsSeparator: true, "{0}").Eased(Ease.OutExpo);

    private void ClearYesterdayNews()
    {
        // Stopped first, or a running count would write its numbers into the emptied label.
        m_valueAnimTweener?.Stop();
        mainTitleText.Text = subTitleText.Text = contentText.Text = "";
        subTitleText.Color = Color.White;
        titleLineImg.Enabled = false;
    }

    private void ShakerNpc(Vector3 amount, float duration)
    {
        // Switched off and on again so that the shake starts over with the new values, even during
        // an earlier one.
        m_npcShakerPos.Enabled = false;
        m_npcShakerPos.SetShakerInfo(amount, duration);
        m_npcShakerPos.Enabled = true;
    }

    private void PlayOpenSound()
    {
        if (IsFirstOpenYesterdayNewsToday())
            PlayYesterdaySound(YESTERDAY_SOUND_TYPE.FIRST_OPEN, firstOpenSoundKeys);
        else
            PlayYesterdaySound(YESTERDAY_SOUND_TYPE.RE_OPEN, reOpenSoundKeys);
    }

    /// <summary>A line does not start again while it is heard.</summary>
    private void PlayYesterdaySound(YESTERDAY_SOUND_TYPE soundType, string[] keys)
    {
        // Another kind of line may still start while one is heard, and its kind then replaces the
        // old one.
        if (soundType == m_soundType || keys.Length == 0)
            return;
        SoundManager.instance.PlayUISoundByKey(keys[Chance.Source.Next(keys.Length)], oneShot: false, callback: (_, loaded) =>
        {
            // The clip arrives later, when this object may be gone or the load may have failed.
            // The kind is then left alone, so the next request can try again.
            if (!this.Exists() || loaded is not SoundClip clip)
                return;
            m_soundType = soundType;
            // The pending reset belongs to the earlier clip and would free the new line too soon.
            // With 1 second left on the old clip, a new 5-second line would count as finished
            // after 1.
            CancelTimer(ResetSoundTimer);
            After(clip.Length, ResetSoundTimer);
        });
    }

    private void ResetSoundTimer() => m_soundType = YESTERDAY_SOUND_TYPE.NONE;
}
