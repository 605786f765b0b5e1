namespace Halvanes;

/// <summary>All heroes' hats and faces.</summary>
public sealed class CharacterResources : Component
{
    public enum Character { VUZ = 0, VUZ_GIRL = 1, BCH = 2, BTG = 3 }

    public CharacterResource[] m_resources = [];    // by Character
    public Sprite[] m_avatas = [];

    private int m_currCharacter = -1;               // whose hat counts

    public static CharacterResources? I { get => Only<CharacterResources>.One; private set => Only<CharacterResources>.One = value; }

    public CharacterResource GetCurrResource() => m_resources[UserStorageHandler.Instance.GetPlayerData().m_currCharacter];

    protected override void OnCreated() => I = this;

    protected override void OnFrame()
    {
        int character = UserStorageHandler.Instance.GetPlayerData().m_currCharacter;
        if (character == m_currCharacter) return;
        m_currCharacter = character;
        TakeHat();
    }

    /// <summary>From now on the bonuses of the hat that is worn count.</summary>
    public void TakeHat() => CharacterResource.CurrHat = GetCurrResource().GetHat(UserStorageHandler.Instance.GetCurrentHat());
}
