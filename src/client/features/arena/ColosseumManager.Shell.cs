public partial class ColosseumManager
{
    public bool DomainGroupMatching => false;
}
