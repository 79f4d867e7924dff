# Places outside the user's own folders. Every program of the system is built
# with the same values, so that one finds what another left.

if(ZN_LOCAL_FOLDERS)
  set(zn_common ${CMAKE_BINARY_DIR}/common)
  set(zn_config ${CMAKE_BINARY_DIR}/config)
  set(zn_service ${CMAKE_BINARY_DIR}/service)
else()
  set(zn_common /var/lib/zenta)
  set(zn_config /etc/zenta)
  set(zn_service /var/lib/zenta-upgrader)
endif()

set(ZN_COMMON_FOLDER ${zn_common} CACHE PATH "What all users of the machine share")
set(ZN_CONFIG_FOLDER ${zn_config} CACHE PATH "Settings for the whole machine, written by its administrator")
set(ZN_SERVICE_FOLDER ${zn_service} CACHE PATH "Written by the upgrade service alone")
set(ZN_SIGNER_FILE ${ZN_CONFIG_FOLDER}/signer.pem CACHE FILEPATH "Who may sign installers")

# Where the upgrade service registers itself.
if(ZN_LOCAL_FOLDERS)
  set(zn_units ${CMAKE_BINARY_DIR}/units)
  set(zn_rules ${CMAKE_BINARY_DIR}/rules)
else()
  set(zn_units /etc/systemd/system)
  set(zn_rules /etc/polkit-1/rules.d)
endif()

set(ZN_UNIT_FOLDER ${zn_units} CACHE PATH "systemd's units")
set(ZN_RULE_FOLDER ${zn_rules} CACHE PATH "polkit's rules")
