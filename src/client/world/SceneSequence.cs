/// <summary>The scenes visited so far.</summary>
public partial class SceneSequence
{
    public SceneData? GetLastField() => null;
}
