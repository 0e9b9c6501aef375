using Engine;

/// <summary>The banner at the end of a round.</summary>
[PlainTemplate(false)]
public sealed class UI_Colosseum_Result : UIBase
{
    private const float DELAY_TIME = 3;

    /// <summary>Won, lost, drawn and void.</summary>
    public UI_Colosseum_Result_Item[] m_ResultItems = [];

    public void UpdateView(E_REALM winRealm, Action onCloseCallback)
    {
        var item = m_ResultItems[UI_Colosseum_Score.ResultIndex(winRealm)];
        item.Owner.Active = true;
        item.Show(DELAY_TIME, () =>
        {
            Close();
            onCloseCallback();
        });
    }
}

public sealed class UI_Colosseum_Result_Item : UI_TweenEffectItem
{
    private Action? m_OnCloseCallback;

    public Label m_TitleText;

    public void Show(float showDuration, Action onCloseCallback)
    {
        m_OnCloseCallback = onCloseCallback;
        m_TitleText.Text = ColosseumManager.instance.CurrentModeController?.ArenaTypeString ?? "";
        Show(showDuration);
    }

    protected override void OnCloseComplete() => m_OnCloseCallback?.Invoke();
}
