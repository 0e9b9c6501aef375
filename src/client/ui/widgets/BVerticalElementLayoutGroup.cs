/// <summary>Stacks notices at the top of the play screen.</summary>
public partial class BVerticalElementLayoutGroup : BComponent
{
    public void Clear() { }
}
