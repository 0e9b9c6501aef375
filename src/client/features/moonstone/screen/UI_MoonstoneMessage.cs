using Engine;

/// <summary>A line of text that goes by itself.</summary>
public sealed class UI_MoonstoneMessage : UIBase
{
    public const float DefaultShowingDuration = 1;

    public Label m_MessageText;

    /// <summary>A new line takes the place of the one that is there.</summary>
    public static void Show(TextEnum message, float showingDuration = DefaultShowingDuration) =>
        UIManager.instance.GetOrNew<UI_MoonstoneMessage>().ShowImpl(message.Text(), showingDuration);

    private void ShowImpl(string message, float showingDuration)
    {
        m_MessageText.Text = message;
        CancelTimer(Close);
        After(showingDuration, Close);
    }
}
