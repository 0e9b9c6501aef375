namespace Engine;

/// <summary>Says which keys pass while its component keeps them; see <see cref="Input.KeepKeys"/>.</summary>
public interface IKeyFilter
{
    bool LetsPass(Key key);
}
