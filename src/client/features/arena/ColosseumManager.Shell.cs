public partial class ColosseumManager
{
    public bool DomainGroupMatching => false;

    public float ElapsedSeconds => 0;

    public bool NoTouch => true;
}
