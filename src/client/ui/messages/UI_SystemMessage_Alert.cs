using Engine;

/// <summary>A strip that comes, stays for a time and goes.</summary>
public sealed class UI_SystemMessage_Alert : UIPopupTweenSeq, IBannerAbovePages
{
    public Label m_Text;

    /// <summary>Shows it in its turn, unless the player is on another map by then.</summary>
    /// <param name="closeAfter">Seconds.</param>
    public static void Tell(string message, float closeAfter)
    {
        var map = SceneManager.instance.CurrentScene;
        GameApp.instance.OpeningQueue.ShowBanner<UI_SystemMessage_Alert>(() =>
        {
            if (SceneManager.instance.CurrentScene == map)
                UIManager.instance.GetOrNew<UI_SystemMessage_Alert>(enable: true).Show(message, closeAfter);
        });
    }

    /// <summary>Shows it at once, also in a cut-scene.</summary>
    /// <param name="closeAfter">Seconds.</param>
    public void Show(string message, float closeAfter)
    {
        PrepareInstantReopen();
        m_Text.Text = message;
        Open();
        Tweens.StopTagged(m_Text);
        Tweens.Call(closeAfter, Close).Timed(TweenClock.Unscaled).Tagged(m_Text);
    }

    protected override void WhenDisabled() => Tweens.StopTagged(m_Text);
}
