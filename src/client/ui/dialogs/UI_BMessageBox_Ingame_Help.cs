/*
 * Shows a help panel inside a given parent. Show reuses the panel found below that parent or
 * copies the template into it, then fills and activates it; closing only deactivates it.
 */
using Engine;

/// <summary>A few words of help inside another panel. Each panel keeps its one for the next time.</summary>
public sealed class UI_BMessageBox_Ingame_Help : Component
{
    private const string Template = "UI/Prefab/UI_BMessageBox_Ingame_Help";

    public Label m_uiTextTitle;
    public Label m_uiTextContents;

    public static void Show(string title, string message, Box? parent)
    {
        // The parent is tested before its Owner is read, and a template that does not load ends
        // the call without a panel.
        if (!UIManager.instance.Exists() || !parent.Exists() || FindOrCreate(parent.Owner) is var panel && !panel.Exists())
            return;

        panel.Owner.MoveLast();
        (panel.m_uiTextTitle.Text, panel.m_uiTextContents.Text) = (title, message);
        panel.Owner.Active = true;
    }

    public void OnClick_Close() => Owner.Active = false;

    private static UI_BMessageBox_Ingame_Help? FindOrCreate(SceneObject parent)
    {
        // Closed panels are inactive, so they must be searched too; otherwise each opening after a
        // close would add another copy.
        if (parent.GetBelow<UI_BMessageBox_Ingame_Help>(inactiveToo: true) is var kept && kept.Exists())
            return kept;

        var template = GameResourceManager.instance.Load<SceneObject>(Template);
        return template.Exists() ? template.Copy(parent).Get<UI_BMessageBox_Ingame_Help>() : null;
    }
}
