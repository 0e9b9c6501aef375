/*
 * Announces bought feasts from a queue. ShowPlazaMessage adds an entry and starts ShowAll if it is
 * not running; a running one finds the entry at its next turn. Once the queue is empty the banner
 * closes itself.
 */
using System.Collections;
using Engine;

/// <summary>The banner that announces feasts, one after the other. It closes when none is left.</summary>
public sealed class UI_PlazaMessage : UIBase, IBannerAbovePages
{
    private readonly record struct UI_PlazaMessageData(int m_feastIdx, string m_buyingCharNick, string m_buyingCharMsg);

    private readonly Queue<UI_PlazaMessageData> m_plazaMsgQueue = new();
    private Routine? m_plazaMsg_CO;

    public SceneObject m_uiGroupGO;
    public Image m_imgBuff;
    public Label m_txtMessage;
    public Label m_txtBuff;
    public Label m_txtUserMessage;
    public UIEffectLoader m_uiEffectLoader;
    public TweenCanvasAlpha m_tweenCanvasAlpha;
    public float m_ShowPlazaMsgWaitForSecond = 4;
    public float m_CloseaAfterWaitForSecond = 1;

    public override void OnAwake() => m_uiEffectLoader.Enabled = false;

    public void ShowPlazaMessage(int feastIdx, string buyingCharNick, string buyingCharMsg)
    {
        m_plazaMsgQueue.Enqueue(new(feastIdx, buyingCharNick, buyingCharMsg));
        // A second routine would drain the same queue and overwrite the message on display.
        if (m_plazaMsg_CO is not { IsRunning: true })
            m_plazaMsg_CO = StartRoutine(ShowAll());
    }

    protected override void WhenDisabled() => m_uiEffectLoader.Enabled = false;

    private IEnumerator ShowAll()
    {
        // With the default waits of 4 and 1 seconds a message takes 5, so three queued together
        // close the banner after about 15.
        while (m_plazaMsgQueue.TryDequeue(out var next))
        {
            Show(next);
            yield return Wait.Seconds(m_ShowPlazaMsgWaitForSecond);
            m_uiGroupGO.Active = false;
            yield return Wait.Seconds(m_CloseaAfterWaitForSecond);
        }
        Close();
    }

    private void Show(UI_PlazaMessageData announcement)
    {
        m_uiGroupGO.Active = true;
        if (PlazaFeastDataTable.instance.GetItemFromPool(announcement.m_feastIdx) is { } feast)
        {
            PlazaFeastDataTable.ShowBuffIcon(m_imgBuff, feast);
            m_txtMessage.Text = TextEnum.PLAZA_MSG_13.Text(announcement.m_buyingCharNick, feast.Title);
            m_txtBuff.Text = feast.Desc;
            m_txtUserMessage.Text = PlazaManager.GetToast(announcement.m_buyingCharNick, announcement.m_buyingCharMsg);
        }
        // Begins after the group is active and the texts are set, so the fade belongs to the new
        // message.
        m_tweenCanvasAlpha.Begin();
        m_uiEffectLoader.Enabled = true;
        m_uiEffectLoader.Play();
    }
}
