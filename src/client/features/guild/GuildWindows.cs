using Engine;

/// <summary>A window about the player's own guild. It closes when he is in it no longer.</summary>
public interface IGuildWindow
{
    bool IsAboutGuild => true;
}

/// <summary>Opens and closes them.</summary>
public static class GuildWindows
{
    /// <summary>Marks a question that goes with the guild.</summary>
    private static readonly object Question = new();

    public static void Ask(TextEnum question, Action onYes, TextEnum title = TextEnum.MSG_TITLE_NOTICE) => Ask(question.Text(), onYes, title);

    public static void Ask(string question, Action onYes, TextEnum title = TextEnum.MSG_TITLE_NOTICE)
    {
        var box = UI_BMessageBox.ShowOkCancel(title.Text(), question);
        (box.OnOK, box.TempValue) = (onYes, Question);
    }

    public static void CloseAll()
    {
        if (UIManager.instance is var screens && screens.Exists())
            screens.CloseAll(static screen => screen is IGuildWindow { IsAboutGuild: true } || (screen is UI_BMessageBox box && box.TempValue == Question));
    }
}
