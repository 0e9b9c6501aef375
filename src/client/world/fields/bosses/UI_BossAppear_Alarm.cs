/*
 * Shows a banner about the field boss and takes it away again by itself. Open writes the text
 * before the base class shows the banner, and OnOpen starts the routine that renews the text twice
 * a second. That routine closes the banner when its time is up or the player has joined the fight.
 * A click goes through OpenDetails and closes the banner early, but only if there was a popup to
 * open.
 */
using System.Collections;
using Engine;

/// <summary>The banner that announces the field boss. A click on it tells more.</summary>
[PlainTemplate(false)]
public sealed class UI_BossAppear_Alarm : UIPopupAnimate, IBanner
{
    private const float CheckInterval = 0.5f;

    public Label m_TitleText;
    public Button m_Button;

    private Routine? m_AutoCloseCoroutine;

    /// <summary>The countdown before the opening, the boss during it. False when there is neither.</summary>
    public static bool OpenDetails()
    {
        switch (FieldManager.instance.CurrentFieldBossOpen)
        {
            case { IsAlarm: true }:
                UIManager.instance.GetOrNewAsync<UI_BossTimer_Popup>();
                return true;
            case { IsOpen: true }:
                UIManager.instance.GetOrNewAsync<UI_BossAppear_Popup>();
                return true;
            default:
                return false;
        }
    }

    public override void Open()
    {
        UpdateContents();
        UIManager.instance.UpdateSibling(uiFrame);
        base.Open();
    }

    public override void Close()
    {
        StopRoutine(m_AutoCloseCoroutine);
        base.Close();
    }

    public void OnClick()
    {
        if (OpenDetails())
            Close();
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        m_AutoCloseCoroutine = StartRoutine(CloseInTime());
    }

    private void UpdateContents()
    {
        // With no opening, or a closed one, the last text stays.
        if (FieldManager.instance.CurrentFieldBossOpen is { IsClose: false } opening)
            m_TitleText.Text = TextDataTable.instance.GetText(opening.IsAlarm ? TextEnum.FIELD_BOSS_ALRAM_01 : TextEnum.FIELD_BOSS_ALRAM_02);
    }

    /// <summary>Who fights the boss needs no banner.</summary>
    private IEnumerator CloseInTime()
    {
        var duration = ClientConfigDataTable.instance.FindIntValue(ClientConfigData.Keys.FieldBoss.AlarmBannerDuration, 30);
        // At the default of 30 it waits 60 times for half a second; at 0 or less it closes without
        // a wait.
        for (var elapsed = 0f; elapsed < duration; elapsed += CheckInterval)
        {
            yield return Wait.Seconds(CheckInterval);
            if (FieldManager.instance.IsFieldBossOpenAndInvolved)
                break;

            // The boss may come meanwhile.
            UpdateContents();
        }
        // The base method, because Close would stop the very routine that runs here.
        base.Close();
    }
}
