public partial class PetObject
{
    public bool ChaseEnabled { get; set; }

    public void ChangeScale(bool isPreview) { }
}
