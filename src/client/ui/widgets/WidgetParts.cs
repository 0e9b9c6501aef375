using Engine;

/// <summary>What widgets do with the parts of their templates. A part that a template leaves out is passed over.</summary>
public static class WidgetParts
{
    public static void ShowIf(this SceneObject? part, bool shown)
    {
        if (part.Exists())
            part.Active = shown;
    }

    public static void ShowIf(this Component? part, bool shown)
    {
        if (part.Exists())
            part.Owner.Active = shown;
    }

    /// <summary>Shows the contents of one tab and hides the others.</summary>
    public static void ShowOnly(this SceneObject[] parts, int shown)
    {
        for (var i = 0; i < parts.Length; i++)
            parts[i].ShowIf(i == shown);
    }

    public static void ShowAll(this SceneObject[] parts, bool shown)
    {
        foreach (var part in parts)
            part.ShowIf(shown);
    }

    public static void Write(this Label? label, string text)
    {
        if (label.Exists())
            label.Text = text;
    }

    /// <summary>Writes a text of the tables, into a label that can show one.</summary>
    public static void Write(this Label? label, int textKey)
    {
        if (label is LocaleText locale && locale.Exists())
            locale.LocaleKey = textKey;
    }

    public static void Paint(this Graphic? graphic, Color color)
    {
        if (graphic.Exists())
            graphic.Color = color;
    }

    /// <summary>Whether an object is another one or lies somewhere in it.</summary>
    public static bool IsIn(this SceneObject? item, SceneObject container)
    {
        for (var node = item; node.Exists(); node = node.Parent)
        {
            if (node == container)
                return true;
        }
        return false;
    }

    /// <summary>Switches it off and on, so that its clips play from the start.</summary>
    public static void Reactivate(this SceneObject? part)
    {
        part.ShowIf(false);
        part.ShowIf(true);
    }
}
