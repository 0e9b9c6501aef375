/*
 * Shows the outcome of a round and reports back once the banner is gone. UpdateView picks one of
 * four items through UI_Colosseum_Score.ResultIndex and starts it with a duration of three
 * seconds. The item keeps the callback until its own close is complete; only then does the banner
 * close and the caller's action run.
 */
using Engine;

/// <summary>The banner at the end of a round.</summary>
[PlainTemplate(false)]
public sealed class UI_Colosseum_Result : UIBase, IBanner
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
            // Close comes first, so the caller's action runs when the banner has already been told
            // to go.
            Close();
            onCloseCallback();
        });
    }
}

public sealed class UI_Colosseum_Result_Item : UI_TweenEffectItem
{
    [Record]
    public sealed class IconInfo
    {
        public E_ARENA_TYPE Type;
        public Sprite Icon;
    }

    private Action? m_OnCloseCallback;

    public Image m_ArenaTypeImage;
    public IconInfo[] m_IconInfos = [];
    public Label m_TitleText;

    public void Show(float showDuration, Action onCloseCallback)
    {
        m_OnCloseCallback = onCloseCallback;
        var arena = ColosseumManager.instance.CurrentModeController;
        m_ArenaTypeImage.Sprite = System.Array.Find(m_IconInfos, info => info.Type == arena?.ArenaType)?.Icon;
        m_TitleText.Text = arena?.ArenaTypeString ?? "";
        Show(showDuration);
    }

    protected override void OnCloseComplete() => m_OnCloseCallback?.Invoke();
}
