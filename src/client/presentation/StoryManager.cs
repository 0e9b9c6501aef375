/// <summary>Tells the chapters of the story.</summary>
public partial class StoryManager : Singleton<StoryManager>
{
    public void Initialize() { }

    public void Clear() { }
}
