namespace Engine;

/// <summary>What is wrong in a template, and where it stands.</summary>
/// <param name="IsMissing">Nothing is wrong, but a field of the class was left out.</param>
public readonly record struct TemplateProblem(string File, int Line, string Text, bool IsMissing = false)
{
    public override string ToString() => $"{File}({Line}): {Text}";
}
