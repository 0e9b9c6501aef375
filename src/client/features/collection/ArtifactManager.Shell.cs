public partial class ArtifactManager : Singleton<ArtifactManager>
{
    public StatusCollection GetStatus() => [];
}
